namespace Gloamcraft.Framework;

/// <summary>Stops selected pointer events from bubbling beyond its component.</summary>
public class EventConsumerAddon : Addon<NComponent>
{
    private static readonly EventType[] Kinds =
    [
        MouseEvents.OnClick, MouseEvents.OnHover, MouseEvents.OnDrag, MouseEvents.OnScroll, MouseEvents.OnPress,
        MouseEvents.OnPressHover,
    ];

    [Authored] private bool consumeClickEvents;
    [Authored] private bool consumeHoverEvents;
    [Authored] private bool consumeDragEvents;
    [Authored] private bool consumeScrollEvents;
    [Authored] private bool consumePressEvents;
    [Authored] private bool consumePressHoverEvents;
    private bool started;

    public bool ConsumeClickEvents { get => consumeClickEvents; set => Change(ref consumeClickEvents, value); }
    public bool ConsumeHoverEvents { get => consumeHoverEvents; set => Change(ref consumeHoverEvents, value); }
    public bool ConsumeDragEvents { get => consumeDragEvents; set => Change(ref consumeDragEvents, value); }
    public bool ConsumeScrollEvents { get => consumeScrollEvents; set => Change(ref consumeScrollEvents, value); }
    public bool ConsumePressEvents { get => consumePressEvents; set => Change(ref consumePressEvents, value); }
    public bool ConsumePressHoverEvents { get => consumePressHoverEvents; set => Change(ref consumePressHoverEvents, value); }

    public bool ConsumeAll
    {
        set => ConsumeClickEvents = ConsumeHoverEvents = ConsumeDragEvents = ConsumeScrollEvents = ConsumePressEvents =
            ConsumePressHoverEvents = value;
    }

    protected override void EngineStart()
    {
        started = true;
        Subscribe();
    }

    private static void Consume(EventArgs args) => args.Consume();

    private void Change(ref bool flag, bool value)
    {
        if (value == flag)
            return;
        flag = value;
        if (started)
            Subscribe();
    }

    private void Subscribe()
    {
        UnsubscribeAll();
        bool[] wanted =
            [
                consumeClickEvents, consumeHoverEvents, consumeDragEvents, consumeScrollEvents, consumePressEvents,
                consumePressHoverEvents,
            ];
        for (var i = 0; i < Kinds.Length; i++)
        {
            if (wanted[i])
                SafeSubscribe(MyComponent, Kinds[i], Consume);
        }
    }
}
