using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// Turns the player's touches into casts: a card is dragged onto the battlefield, or selected and the battlefield tapped.
/// The rest of the GUI finds the hand and what belongs to it through this controller.
/// </summary>
public partial class BattleSpellcastingController : BattleGUIController, IBattlefieldInput
{
    private static BattleSpellcastingController? leftPlayerInstance;
    private static BattleSpellcastingController? rightPlayerInstance;

    /// <summary>Whether the hand is shown when the battle is initialised. Its entry animation keeps it back.</summary>
    [Authored] public bool ShowCards = true;

    [Authored(Required = true)] private CardInHandList cardsInHandList;
    [Authored(Required = true)] private NGroup cardsInHandGroup;
    [Authored] private CardRendererNext? nextCardRenderer;
    [Authored(Required = true)] private NComponent cardScaler;

    /// <summary>The width that the hand's layout was made for. On narrower screens it shrinks.</summary>
    [Authored] private Dimension originalScreenWidth;

    [Authored] private float originalScale = 1f;
    [Authored] private BattleDeckEntry? battleDeckEntry;
    [Authored] private float deckEntryDelay = 3.5f;
    [Authored] private CardDescriptionHint? cardInHandDescriptionHint;
    [Authored] private DrawNextCardController? drawNextCardController;
    [Authored] private RecycleBinController? recycleBinController;

    /// <summary>The one created last; none outside a battle.</summary>
    public static BattleSpellcastingController? Instance => BattleCameraController.BattlefieldInput as BattleSpellcastingController;

    public CardInHandList CardInHandList => cardsInHandList;

    public CardRendererNext? NextCardRenderer => nextCardRenderer;

    public NComponent CardScaler => cardScaler;

    public BattleDeckEntry? BattleDeckEntry => battleDeckEntry;

    public CardDescriptionHint? CardInHandDescriptionHint => cardInHandDescriptionHint;

    public NGroup RaycastPanel => BattleViewController2D.Instance!.Root2D;

    NGroup? IBattlefieldInput.Battlefield => BattleViewController2D.Instance?.Root2D;

    /// <summary>No other part of the GUI lies under the pointer.</summary>
    public bool IsOverBattlefield => cardsInHandList.CameraEventManager?.LastHitNComponent == RaycastPanel;

    /// <summary>A replay shows both hands.</summary>
    public static BattleSpellcastingController? GetInstance(CreepOwner owner) =>
        CreepOwnerUtil.IsOnTheLeft(owner) ? leftPlayerInstance : rightPlayerInstance;

    public static void CancelDrag()
    {
        foreach (var draggable in FindObjectsOfType<DraggableAddon>())
            draggable.CancelDrag();
    }

    public void UpdateCardsList() => cardsInHandList.DataProvider = Wizard?.CardsInHand.Cards;

    protected override void EngineAwake()
    {
        base.EngineAwake();
        BattleCameraController.BattlefieldInput = this;
        (IsOpponentWizard ? ref rightPlayerInstance : ref leftPlayerInstance) = this;
    }

    /// <summary>A lesson brings the hand in when its script has come that far.</summary>
    protected override void OnStart()
    {
        if (battleDeckEntry is { } entry && !BattleMaster.Instance.IsTutorialBattle)
            InvokeAfterSeconds(deckEntryDelay, () => entry.StartAnimation(entry.EnableDragging));
    }

    protected override void OnBattleInitialized()
    {
        base.OnBattleInitialized();
        ListenToPointer();
        if (!IsOpponentWizard)
            ListenToKeys();
        cardsInHandGroup.VisibleAndEnabled = ShowCards;
        drawNextCardController?.Init();
        recycleBinController?.Init();
        UpdateCardsList();
    }

    protected override void OnBattleStarted() => MainThreadInvoker.InvokeOnNextUpdate(() => this.OrNull()?.UpdateCardsList());

    protected override void OnBattleEnded(EventArgs args)
    {
        CancelDrag();
        CardRendererSelectable.DeselectAll();
    }

    protected override void OnScreenSizeChanged()
    {
        var scale = MathF.Min(DisplayChangeMonitor.ScreenWidth / originalScreenWidth.ActualValue, 1f) * originalScale;
        cardScaler.Transform.LocalScale = new Vector3(scale, scale, scale);
        cardScaler.InvalidatePosition();
        nextCardRenderer?.UpdateScale(scale);
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        ForgetKeys();
        if (Instance == this)
            BattleCameraController.BattlefieldInput = null;
        if (leftPlayerInstance == this)
            leftPlayerInstance = null;
        if (rightPlayerInstance == this)
            rightPlayerInstance = null;
    }
}
