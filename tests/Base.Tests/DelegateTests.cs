namespace Gloamcraft.Base.Tests;

public class DelegateTests
{
    private readonly List<string> calls = [];

    private void A() => calls.Add("A");

    private void B() => calls.Add("B");

    [Fact]
    public void Handler_is_subscribed_once_and_removed_by_value()
    {
        var target = new NDelegate();
        target += A;
        target += A;
        target += B;
        target.Dispatch();
        target -= A;
        target!.Dispatch();
        target -= B;
        target.DispatchIfNotNull();

        Assert.Equal(["A", "B", "B"], calls);
        Assert.Null((NDelegate?)null - A);
    }

    [Fact]
    public void Subscriptions_changed_in_a_dispatch_take_effect_after_the_outermost_one()
    {
        var target = new NDelegate();
        var depth = 0;
        void First()
        {
            calls.Add("first");
            target.Unsubscribe(B);
            target.Subscribe(A);
            if (depth++ == 0)
                target.Dispatch();
        }
        target.Subscribe(First);
        target.Subscribe(B);

        target.Dispatch();
        Assert.Equal(["first", "first", "B", "B"], calls);

        calls.Clear();
        target.Dispatch();
        Assert.Equal(["first", "A"], calls.Order(StringComparer.Ordinal).Reverse());
    }

    [Fact]
    public void Failing_handler_is_reported_and_the_others_run()
    {
        using var log = new LogCapture();
        var target = new NOrderedDelegate<int>();
        var sum = 0;
        target.Subscribe(1, _ => throw new InvalidOperationException("broken"));
        target.Subscribe(1, value => sum += value);
        target.Subscribe(2, value => sum += value);

        target.Dispatch(5);

        Assert.Equal(10, sum);
        var line = Assert.Single(log.Errors).Text;
        Assert.EndsWith("[NDelegate] Exception caught while executing an NDelegate handler: broken", line);
    }

    [Fact]
    public void Handlers_run_in_the_order_of_their_groups_and_only_once()
    {
        var target = new NOrderedDelegate();
        target.Subscribe(5, () => calls.Add("5"));
        target.Subscribe(-10, () => calls.Add("-10"));
        target.Subscribe(() =>
        {
            calls.Add("0");
            if (calls.Count > 3)
                return;
            target.Subscribe(-20, A);
            target.Subscribe(7, B);
        });

        target.Dispatch();
        Assert.Equal(["-10", "0", "5", "B"], calls);
        calls.Clear();
        target.Dispatch();
        Assert.Equal(["A", "-10", "0", "5", "B"], calls);
    }

    [Fact]
    public void Handler_cannot_be_subscribed_with_two_orders()
    {
        var target = new NOrderedDelegate();
        target.Subscribe(A);
        var error = Assert.Throws<InvalidOperationException>(() => target.Subscribe(5, A));
        Assert.Contains("different order (5) than it is already subscribed (0)", error.Message);
        target.Unsubscribe(A);
        target.Subscribe(5, A);
        target.Dispatch();
        Assert.Equal(["A"], calls);
    }

    [Fact]
    public void SafeSubscriber_can_remove_all_its_subscriptions()
    {
        var plain = new NDelegate();
        var ordered = new NOrderedDelegate<string>();
        var events = new EventDispatcher();
        var type = EventManager.CreateEventType();
        var subscriber = new SafeSubscriber();
        subscriber.SafeSubscribe(plain, A);
        subscriber.SafeSubscribe(ordered, -1, calls.Add);
        subscriber.SafeSubscribe(events, type, B);
        subscriber.SafeSubscribe(events, type, (EventArgs _) => calls.Add("args"));

        subscriber.UnsubscribeAll();
        plain.Dispatch();
        ordered.Dispatch("x");
        events.Dispatch(type);

        Assert.Empty(calls);
        Assert.Throws<InvalidOperationException>(() => subscriber.SafeSubscribe((INDelegate)null!, A));
    }
}
