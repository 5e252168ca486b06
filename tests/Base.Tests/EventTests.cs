/*
 * Checks how events travel through dispatchers: along the parents, between handlers of one
 * dispatcher, and when handlers fail or change the subscriptions. Node gives a dispatcher a
 * parent, so tests can build a chain of leaf, middle and root and dispatch at the leaf. Handlers
 * write to calls, and its content shows who ran and in which order.
 */
namespace Gloamcraft.Base.Tests;

public class EventTests
{
    /// <summary>
    /// Both types get the same name on purpose: they must be told apart by identity, or handlers of
    /// one would also receive the other.
    /// </summary>
    private static readonly EventType Opened = EventManager.CreateEventType("same name");
    private static readonly EventType Closed = EventManager.CreateEventType("same name");

    private readonly List<string> calls = [];

    private sealed class Node(Node? parent) : EventDispatcher
    {
        public override IEventDispatcher? ParentEventDispatcher => parent;
    }

    /// <summary>
    /// Consuming a cancelable event at middle keeps it from root, but the other handler on middle
    /// still runs. If the event isn't cancelable, Consume has no effect and root is reached.
    /// Without bubbling it stays at leaf, which has no handlers, so the count remains 3.
    /// </summary>
    [Fact]
    public void Events_bubble_until_consumed()
    {
        var root = new Node(null);
        var middle = new Node(root);
        var leaf = new Node(middle);
        root.Subscribe(Opened, () => calls.Add("root"));
        middle.Subscribe(Opened, args => args.Consume());
        middle.Subscribe(Opened, () => calls.Add("sibling"));

        leaf.Dispatch(Opened, new EventArgs(leaf, bubbles: true, cancelable: true));
        Assert.Equal(["sibling"], calls);
        leaf.Dispatch(Opened, new EventArgs(leaf, bubbles: true, cancelable: false));
        Assert.Equal(["sibling", "sibling", "root"], calls);
        leaf.Dispatch(Opened, new EventArgs(leaf, bubbles: false, cancelable: false));
        Assert.Equal(3, calls.Count);
    }

    /// <summary>
    /// While middle handles the event, the chain is leaf, middle; root comes later and can't be
    /// found yet.
    /// </summary>
    [Fact]
    public void Propagation_chain_ends_at_the_current_target()
    {
        var root = new Node(null);
        var middle = new Node(root);
        var leaf = new Node(middle);
        middle.Subscribe(Opened, args =>
        {
            Assert.Equal([leaf, middle], args.GetAllInPropagationChain<Node>());
            Assert.True(args.GetFirstInPropagationChain<Node>(out var first, n => n != leaf));
            Assert.True(args.GetLastInPropagationChain<Node>(out var last));
            Assert.Same(middle, first);
            Assert.Same(middle, last);
            Assert.False(args.GetFirstInPropagationChain<Node>(out _, n => n == root));
            // A failed assertion in a handler would be caught by the dispatcher like other
            // exceptions, so this entry is the proof that the ones above passed.
            calls.Add("seen");
        });
        leaf.Dispatch(Opened);
        Assert.Equal(["seen"], calls);
    }

    /// <summary>
    /// Subscribing a twice still gives one call, and a single Unsubscribe removes it. The second
    /// round repeats this on a dispatcher that has been emptied, so leftovers of the first would
    /// show.
    /// </summary>
    [Fact]
    public void Handlers_get_only_events_of_their_type_however_many_are_subscribed()
    {
        var target = new EventDispatcher();
        Action a = () => calls.Add("a");
        Action b = () => calls.Add("b");
        Action c = () => calls.Add("c");
        for (var round = 0; round < 2; round++)
        {
            target.Subscribe(Opened, a);
            target.Subscribe(Opened, a);
            target.Subscribe(Closed, b);
            target.Subscribe(Closed, c);
            target.Dispatch(Opened);
            target.Dispatch(Closed);
            Assert.Equal(["a", "b", "c"], calls);
            target.Unsubscribe(Opened, a);
            target.Unsubscribe(Closed, b);
            target.Unsubscribe(Closed, c);
            target.Dispatch(Opened);
            target.Dispatch(Closed);
            Assert.Equal(3, calls.Count);
            calls.Clear();
        }
    }

    /// <summary>
    /// The remover is subscribed first, so later is already gone from the list when its turn comes.
    /// It runs in the first dispatch regardless and is missing from the second, which leaves one
    /// entry.
    /// </summary>
    [Fact]
    public void Handler_that_is_removed_during_a_dispatch_still_runs_in_it()
    {
        var target = new EventDispatcher();
        Action later = () => calls.Add("later");
        target.Subscribe(Opened, () => target.Unsubscribe(Opened, later));
        target.Subscribe(Opened, later);
        target.Dispatch(Opened);
        target.Dispatch(Opened);
        Assert.Equal(["later"], calls);
    }

    /// <summary>
    /// The exception is logged once, and the event goes on to the sibling and then up to root.
    /// </summary>
    [Fact]
    public void Failing_handler_stops_neither_other_handlers_nor_the_bubbling()
    {
        using var log = new LogCapture();
        var root = new Node(null);
        var leaf = new Node(root);
        leaf.Subscribe(Opened, () => throw new InvalidOperationException());
        leaf.Subscribe(Opened, () => calls.Add("sibling"));
        root.Subscribe(Opened, () => calls.Add("root"));
        leaf.Dispatch(Opened);
        Assert.Equal(["sibling", "root"], calls);
        Assert.Single(log.Errors);
    }
}
