using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Aiming and casting of cards.</summary>
public partial class BattleSpellcastingController
{
    private const int RightButton = 1;
    private const KeyCode FirstCardKey = KeyCode.Digit1, LastCardKey = KeyCode.Digit9;

    /// <summary>The view for aiming. It is null after a cast has taken it over.</summary>
    private CastSpellView? castView;
    private InputEventManager? input;

    /// <summary>True while a card is being aimed.</summary>
    public bool IsDragging { get; private set; }

    public CardInfo? SelectedCard { get; private set; }

    public bool NoCardSelected => SelectedCard == null;

    /// <summary>The spell for the current target position.</summary>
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

    /// <summary>For a card that needs targets, any position is accepted.</summary>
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

    /// <summary>The aiming view remains on the field until the spell is cast.</summary>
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
        // A cancelled drag has already ended when this is called. A drag that ends with a drop is still active.
        if (IsOverBattlefield && renderer.Draggable is not { DragHasStarted: false })
            CastSelectedCard(renderer.Card, Aim.GridPosition);
        StopAiming();
    }

    /// <summary>Shows the target of a selected card under the pointer, as it is shown during a drag.</summary>
    protected override void EngineUpdate()
    {
        base.EngineUpdate();
        if (Input.WentDown(RightButton) && SelectedCard != null && !BattleMaster.Instance.IsSpectating)
        {
            CancelDrag();
            CardRendererSelectable.DeselectAll();
        }
        if (SelectedCard == null || IsDragging || BattleMaster.Instance is not { IsSpectating: false, BattleHasEnded: false })
            return;
        if (IsOverBattlefield)
            ShowAim(Aim);
        else
            DisposeCastView();
    }

    /// <returns>True if the card can be cast there.</returns>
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

    /// <summary>Returns null if the cast is refused. The player has then seen the reason.</summary>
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

    /// <summary>
    /// A number key acts like a click on the card, if the card can be clicked. The pointer then selects the target.
    /// </summary>
    private void OnCardKey(NEvent pressed)
    {
        if (pressed.type != GuiEventType.KeyDown || IsDragging
            || cardsInHandList.ForKey(pressed.keyCode - FirstCardKey) is not { Clickable: true, IsWithinReach: true } slot)
        {
            return;
        }
        // The first click on a card whose description is shown would only close the description, so it is closed here.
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

    /// <summary>Hides the aiming view outside the battlefield, because no card can be cast there.</summary>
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
