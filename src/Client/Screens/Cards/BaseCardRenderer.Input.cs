namespace Gloamcraft.Client;

/// <summary>Converts pointer, drag and drop events into method calls.</summary>
public partial class BaseCardRenderer
{
    public static readonly EventType DroppedOnCard = EventManager.CreateEventType("DroppedOnCard");

    private NLazy<DraggableAddon?> draggable;

    /// <summary>Searched once and then cached, including the result that there is none.</summary>
    public DraggableAddon? Draggable
    {
        get
        {
            if (!draggable.IsAssigned)
                draggable = GetComponent<DraggableAddon>();
            return draggable;
        }
    }

    public CameraEventManager? DraggableCameraEventManager =>
        Draggable is { } addon ? CameraBookkeeper.GetManagerForObject(addon) : null;

    public CardInHandDraggable? CardInHandDraggable => (CardInHandDraggable?)Draggable;

    public CardListDraggable? CardListDraggable => Draggable as CardListDraggable;

    /// <summary>If true, a click on the card is not passed on to its parents.</summary>
    protected virtual bool ConsumeClickEvents => false;

    /// <summary>Has the same effect as a tap on the card.</summary>
    public void Tap() => OnCardTap();

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(this, MouseEvents.OnClick, OnClick);
        SafeSubscribe(this, MouseEvents.OnHold, OnCardHold);
        SafeSubscribe(this, MouseEvents.OnPress, OnCardPress);
        SafeSubscribe(this, DropTargetAddon.DroppedOn, OnDroppedOnCard);
        SafeSubscribe(
            this, DraggableAddon.DragStarted, args => NotifyParts(part => part.OnDragStarted((DragStartedEventArgs)args)));
        SafeSubscribe(this, DraggableAddon.DragEnded, args => NotifyParts(part => part.OnDragEnded((DragEndedEventArgs)args)));
    }

    protected virtual void OnDragStarted(DragStartedEventArgs args)
    {
    }

    protected virtual void OnDragEnded(DragEndedEventArgs args)
    {
    }

    protected virtual void OnCardTap()
    {
    }

    protected virtual void OnCardHold()
    {
    }

    /// <summary>Called when the card is pressed and again when it is released.</summary>
    protected virtual void OnCardPress(EventArgs args)
    {
    }

    protected virtual void OnDroppedOnCard(EventArgs args) => Dispatch(DroppedOnCard, args);

    private void OnClick(EventArgs? args)
    {
        if (ConsumeClickEvents)
            args?.Consume();
        OnCardTap();
    }

    private void NotifyParts(Action<BaseCardRenderer> tell)
    {
        foreach (var component in NTransform.StaticLevelOrderTraversal())
        {
            if (component is BaseCardRenderer part)
                tell(part);
        }
    }
}
