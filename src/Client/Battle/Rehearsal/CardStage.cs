using System.Linq;
using System.Threading.Tasks;
using Gloamcraft.Battle;
using Scenes = Gloamcraft.Platform.Scenes;

namespace Gloamcraft.Client;

/// <summary>
/// Demonstrates a card repeatedly on a part of a battleground. It uses a separate battle without a player, sound or
/// listeners.
/// </summary>
public sealed class CardStage : NGroup
{
    private const string Battleground = "Forest";
    private const float FieldOfView = 9.8f, TallFieldOfView = 12f, WideFieldOfView = 13f, WholeFieldOfView = 18.5f;

    private const float DepthShift = 0.35f, TallDepthShift = 0.8f, WideDepthShift = 0.9f, WholeDepthShift = 0.15f;

    private const float UsualAspectRatio = 1.75f;

    private const float FadeSeconds = 0.3f;

    /// <summary>The durations of the steps in seconds. The units appear and disappear while nothing is shown.</summary>
    private const float PlacingTime = 0.1f, ShowingTime = 0.9f, GestureTime = 1f, CastTime = 1.8f;

    private const int HandSize = 10;

    /// <summary>
    /// The active demonstration. There is only one battleground, so a new page waits until the previous demonstration has
    /// unloaded it.
    /// </summary>
    private static CardStage? activeStage;
    private static SceneLoad? ground;

    [Authored(Required = true)] private NComponent picture;

    /// <summary>Shows the last frame of the previous round until the next one is ready.</summary>
    [Authored(Required = true)] private NComponent lastPicture;

    /// <summary>Used for cards that do nothing on the field.</summary>
    [Authored(Required = true)] private StageHand hand;

    private SpellType card;
    private Camera? camera;
    private RenderTarget? renderTarget;
    private RenderTarget? lastRenderTarget;
    private Task? painting;
    private ShownBattle? battle;

    /// <summary>Starts as soon as the battleground is free and loaded.</summary>
    public void Play(SpellType type)
    {
        if (card != SpellType.Undefined)
            return;
        card = type;
        picture.Alpha = hand.Alpha = 0f;
        lastPicture.Visible = false;
    }

    protected override void EngineUpdate()
    {
        base.EngineUpdate();
        if (battle != null)
            battle.Update(Clock.FrameTime);
        else if (painting is { IsCompleted: true })
            Begin();
        else if (card != SpellType.Undefined && activeStage is null && ground is not { IsDone: false })
            LoadBattleground();
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        if (activeStage != this)
            return;
        activeStage = null;
        Scenes.SceneLoaded -= OnSceneLoaded;
        battle?.EndRehearsal();
        Scenes.Unload(Battleground);
        Destroy(renderTarget);
        Destroy(lastRenderTarget);
    }

    /// <summary>How much narrower than usual the picture is. A narrow picture keeps its left edge.</summary>
    private float Missing => UsualAspectRatio - picture.Width / picture.Height;

    private static PlayerInitializationData CreatePlayer() => new()
    {
        UserInfo = UserModel.Instance.UserInfo,
        Wizard = WizardModel.Instance.GetWizard(WizardModel.Instance.ActiveWizardType),
        PlayerType = WizardPlayerType.Test,
        CardsInHand = HandSize,
    };

    private void LoadBattleground()
    {
        activeStage = this;
        Scenes.SceneLoaded += OnSceneLoaded;
        ground = Scenes.LoadAsync(Battleground, additive: true);
    }

    /// <summary>
    /// Keeps the camera of the battleground, but removes its intro and its audio listener, and directs it at the visible
    /// part.
    /// </summary>
    private void OnSceneLoaded(Scene scene, bool additive)
    {
        if (scene.Name != Battleground)
            return;
        Scenes.SceneLoaded -= OnSceneLoaded;
        var parts = scene.Roots.SelectMany(root => root.GetComponentsInChildren<Component>(true)).ToList();
        foreach (var part in parts.Where(part => part is BattleCameraController or IntroAnimationEvents or AudioListener))
            DestroyNow(part);
        // The front lines are not needed, because nobody can win this battle.
        DestroyNow(parts.OfType<LaneFronts>().First().SceneObject);
        renderTarget = NewRenderTarget();
        lastRenderTarget = NewRenderTarget();
        camera = parts.OfType<Camera>().First(found => found.IsMain);
        camera.Target = renderTarget;
        camera.EngineEnabled = false;
        CameraBookkeeper.UpdateClearFlags();
        painting = parts.OfType<PaintedGround>().First().DrawAhead();
    }

    private RenderTarget NewRenderTarget() => new((int)picture.Width, (int)picture.Height, 24, "Spell");

    private void Begin()
    {
        var shown = CardScene.Of(SpellTypeUtil.SpellSettings(card)!);
        var (fieldOfView, depthShift) = shown.IsWide ? (WideFieldOfView, WideDepthShift)
            : shown.HasAllLanes ? (WholeFieldOfView, WholeDepthShift)
            : shown.HasRoomAbove ? (TallFieldOfView, TallDepthShift)
            : (FieldOfView, DepthShift);
        camera!.FieldOfView = fieldOfView;
        camera.Transform.Parent!.LocalPosition = new Vector3(shown.Focus - Missing, 0f, depthShift);
        camera.EngineEnabled = true;
        var rules = BattleStarterUtility.OnlineSettings;
        battle = ShownBattle.BeginRehearsal(
            camera.SceneObject.Scene!,
            new BattleInitializationData("", BattleType.SinglePlayer, CreatePlayer(), CreatePlayer(), rules, null, 0, false)
            {
                BattlegroundName = Battleground,
            });
        if (shown.IsInTheHand)
            hand.Follow(battle.Simulator!.LeftPlayer!, drawsMore: card == SpellType.Deck_DrawNextCard);
        StartRound(new SpellRehearsal(battle.Simulator!, CreepOwner.LeftPlayer, shown.Fighters), shown.Seconds);
    }

    private void StartRound(SpellRehearsal rehearsal, float seconds)
    {
        rehearsal.Clear();
        InvokeAfterSeconds(PlacingTime, rehearsal.PlaceUnits);
        InvokeAfterSeconds(ShowingTime, ShowNextRound);
        InvokeAfterSeconds(GestureTime, AnimateWizard);
        InvokeAfterSeconds(CastTime, () => rehearsal.Cast(card));
        InvokeAfterSeconds(ShowingTime + seconds, () =>
        {
            camera!.EngineEnabled = false;
            lastPicture.Visible = true;
            StartRound(rehearsal, seconds);
        });
    }

    /// <summary>The new cards are dealt during the fade, because they would otherwise be visible before the field.</summary>
    private void ShowNextRound()
    {
        (renderTarget, lastRenderTarget) = (lastRenderTarget, renderTarget);
        picture.Texture!.mainTexture = renderTarget;
        lastPicture.Texture!.mainTexture = lastRenderTarget;
        camera!.Target = renderTarget;
        camera.EngineEnabled = true;
        picture.Alpha = 0f;
        FadeAnimator.FadeIn(picture, FadeSeconds);
        if (hand.Visible)
            FadeAnimator.FadeOut(hand, FadeSeconds, callback: DealCards);
    }

    private void DealCards()
    {
        hand.Deal();
        FadeAnimator.FadeIn(hand, FadeSeconds);
    }

    private void AnimateWizard()
    {
        if (battle!.ViewController!.GetWizard(CreepOwner.LeftPlayer) is WizardView wizard)
            wizard.DoCastAnimations(new CardInfo(SpellTypeUtil.SpellSettings(card), battle.Simulator!.LeftPlayer), default);
    }
}
