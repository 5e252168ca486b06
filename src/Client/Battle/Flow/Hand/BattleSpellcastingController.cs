using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// Handles the casting of cards. The player either drags a card onto the battlefield, or selects a card and taps the
/// battlefield. The rest of the GUI accesses the hand through this controller.
/// </summary>
public partial class BattleSpellcastingController : BattleGUIController, IBattlefieldInput
{
    private static BattleSpellcastingController? leftPlayerInstance;
    private static BattleSpellcastingController? rightPlayerInstance;

    /// <summary>
    /// Whether the hand is shown when the battle is initialised. If it has an entry animation, it appears later.
    /// </summary>
    [Authored] public bool ShowCards = true;

    [Authored(Required = true)] private CardInHandList cardsInHandList;
    [Authored(Required = true)] private NGroup cardsInHandGroup;
    [Authored] private CardRendererNext? nextCardRenderer;
    [Authored(Required = true)] private NComponent cardScaler;

    /// <summary>
    /// The screen width for which the layout of the hand is designed. On narrower screens the hand is scaled down.
    /// </summary>
    [Authored] private Dimension originalScreenWidth;

    [Authored] private float originalScale = 1f;
    [Authored] private BattleDeckEntry? battleDeckEntry;
    [Authored] private float deckEntryDelay = 3.5f;
    [Authored] private CardDescriptionHint? cardInHandDescriptionHint;
    [Authored] private DrawNextCardController? drawNextCardController;
    [Authored] private RecycleBinController? recycleBinController;

    /// <summary>The most recently created controller, or null outside a battle.</summary>
    public static BattleSpellcastingController? Instance =>
        BattleCameraController.BattlefieldInput as BattleSpellcastingController;

    public CardInHandList CardInHandList => cardsInHandList;

    public CardRendererNext? NextCardRenderer => nextCardRenderer;

    public NComponent CardScaler => cardScaler;

    public BattleDeckEntry? BattleDeckEntry => battleDeckEntry;

    public CardDescriptionHint? CardInHandDescriptionHint => cardInHandDescriptionHint;

    public NGroup RaycastPanel => BattleViewController2D.Instance!.Root2D;

    NGroup? IBattlefieldInput.Battlefield => BattleViewController2D.Instance?.Root2D;

    /// <summary>True if no other part of the GUI is under the pointer.</summary>
    public bool IsOverBattlefield => cardsInHandList.CameraEventManager?.LastHitNComponent == RaycastPanel;

    /// <summary>Selects the controller by side, because a replay shows both hands.</summary>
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

    /// <summary>In the tutorial, the script of the battle decides when the hand appears.</summary>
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
