using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Aiming and casting.</summary>
public partial class BattleSpellcastingController
{
    private const KeyCode FirstCardKey = KeyCode.Digit1, LastCardKey = KeyCode.Digit9;

    /// <summary>Ours until a cast takes it over.</summary>
    private CastSpellView? castView;
    private InputEventManager? input;

    /// <summary>A card is being aimed.</summary>
    public bool IsDragging { get; private set; }

    public CardInfo? SelectedCard { get; private set; }

    public bool NoCardSelected => SelectedCard == null;

    /// <summary>The spell that the aim describes.</summary>
    public Spell? CurrentCastSpell
    {
        get
        {
            if (castView.Alive())
                return IsOverBattlefield ? castView.Spell : null;
            if (SelectedCard?.Settings!.ReuseSpell() is not { } spell)
                return null;
            spell.Owner = Wizard!.Owner;
            spell.Targets.Clear();
            return spell;
        }
    }

    private static BattleRaycastInfo Aim => BattleCameraController.Instance!.GetRaycastInfo();

    /// <summary>Where the target decides, the position may lie anywhere.</summary>
    public bool CardCanBeCasted(CardInfo? card, NVector2 position) =>
        Wizard!.CardCanBeCasted(card) && (card!.Settings!.NeedsToHaveTargets || Controller!.Grid.IsInGrid(position));

    public void CastSelectedCard(CardInfo? card, NVector2 position)
    {
        if (CardRendererSelectable.SelectedCard is { Enabled: false } spent && spent.Card == card)
        {
            DisposeCastView();
            return;
        }
        var spell = Schedule(card, position);
        if (spell != null)
        {
            StartPrecast(spell);
            CardRendererSelectable.DeselectAll();
        }
        StopAiming();
        if (!Simulator!.BattleHasEnded)
            AudioSystem.PostEvent(spell != null ? "UI_INGAME_DECK_CARD_SUCCESS" : "UI_INGAME_DECK_CARD_DENIED");
    }

    /// <summary>The aiming view stays on the field until the spell comes.</summary>
    public void StartPrecast(Spell spell)
    {
        castView.OrNull()?.StartPrecast(spell);
        castView = null;
    }

    public void DisposeCastView()
    {
        castView.OrNull()?.SceneObject.Destroy();
        castView = null;
    }

    public void SyncCastView() => SyncCastView(Aim);

    public void SyncCastView(BattleRaycastInfo aim)
    {
        if (ShowAim(aim))
            IsDragging = true;
    }

    public void OnDragStarted(CardRendererSelectable renderer) => IsDragging = true;

    public void OnDragEnded(CardRendererSelectable renderer)
    {
        // A drag that was cancelled is over before its end is told; one that is dropped still runs.
        if (IsOverBattlefield && renderer.Draggable is not { DragHasStarted: false })
            CastSelectedCard(renderer.Card, Aim.GridPosition);
        StopAiming();
    }

    /// <summary>Whoever has clicked a card sees where it would go, as in a drag.</summary>
    protected override void EngineUpdate()
    {
        base.EngineUpdate();
        if (SelectedCard == null || IsDragging || BattleMaster.Instance is not { IsSpectating: false, BattleHasEnded: false })
            return;
        if (IsOverBattlefield)
            ShowAim(Aim);
        else
            DisposeCastView();
    }

    /// <returns>Whether the card could go there.</returns>
    private bool ShowAim(BattleRaycastInfo aim)
    {
        if (SelectedCard is not { } card || !CardCanBeCasted(card, aim.GridPosition))
        {
            DisposeCastView();
            return false;
        }
        if (!castView.Alive() && !string.IsNullOrWhiteSpace(card.CastingViewTemplatePath))
            castView = CastSpellViewPool.Fetch(card, aim.GridPosition);
        castView.OrNull()?.SyncWithRaycastInfo(aim);
        return true;
    }

    /// <summary>None when it is refused, and the player has then been told why.</summary>
    private Spell? Schedule(CardInfo? card, NVector2 position)
    {
        if (card == null)
            return null;
        if (!CardCanBeCasted(card, position))
        {
            Wizard!.Toast(
                NLocalization.Get(card.AlreadyScheduled ? "battle_toast_card_on_its_way" : "battle_toast_outside_of_lanes"));
            return null;
        }
        if (card.CanBePlayed)
            return Wizard!.ScheduleSpellCasting(card, position);
        Wizard!.NotEnoughMana.Dispatch(card);
        Wizard.Toast(NLocalization.Get("manaPopupMessage_need"));
        return null;
    }

    private void StopAiming()
    {
        IsDragging = false;
        DisposeCastView();
    }

    private void ListenToPointer()
    {
        SafeSubscribe(cardsInHandList, CardRendererSelectable.SelectionChanged, OnSelectionChanged);
        SafeSubscribe(RaycastPanel, MouseEvents.OnDrag, OnDrag);
        SafeSubscribe(RaycastPanel, DraggableAddon.DragHover, OnDrag);
        SafeSubscribe(RaycastPanel, DraggableAddon.DragExit, OnDrag);
        SafeSubscribe(RaycastPanel, MouseEvents.OnDragEnd, On3DBattleDragEnded);
        if (BattleCameraController.Instance is not { } camera)
            return;
        SafeSubscribe(camera, BattleCameraEvents.MapPressed, OnDrag);
        SafeSubscribe(camera, BattleCameraEvents.MapClicked, On3DBattleClicked);
    }

    private void ListenToKeys()
    {
        input = InputEventManager.Instance;
        for (var key = FirstCardKey; key <= LastCardKey; key++)
            input.SubscribeToKey(key, OnCardKey);
    }

    private void ForgetKeys()
    {
        for (var key = FirstCardKey; key <= LastCardKey && input.Alive(); key++)
            input.UnsubscribeFromKey(key, OnCardKey);
    }

    /// <summary>As a click on the card, where one would reach it. The pointer then says where the card goes.</summary>
    private void OnCardKey(NEvent pressed)
    {
        if (pressed.type != GuiEventType.KeyDown || IsDragging
            || cardsInHandList.FromTheLeft(pressed.keyCode - FirstCardKey) is not { Clickable: true, IsWithinReach: true } slot)
        {
            return;
        }
        // A click on a card that is being read about would choose nothing.
        cardInHandDescriptionHint?.HideCardDescription();
        slot.Tap();
    }

    private void OnSelectionChanged()
    {
        var card = CardRendererSelectable.SelectedCard?.Card;
        if (card != SelectedCard)
            DisposeCastView();
        SelectedCard = card;
        IsDragging &= card != null;
    }

    /// <summary>Off the battlefield nothing would be cast, so nothing is shown.</summary>
    private void OnDrag()
    {
        if (NoCardSelected || BattleMaster.Instance.IsSpectating)
            return;
        if (IsOverBattlefield)
            SyncCastView();
        else
            DisposeCastView();
    }

    private void On3DBattleDragEnded()
    {
        if (!IsOverBattlefield)
            CardRendererSelectable.DeselectAll();
    }

    private void On3DBattleClicked()
    {
        if (NoCardSelected || BattleMaster.Instance.IsSpectating)
            return;
        var aim = Aim;
        SyncCastView(aim);
        CastSelectedCard(SelectedCard, aim.GridPosition);
    }
}
