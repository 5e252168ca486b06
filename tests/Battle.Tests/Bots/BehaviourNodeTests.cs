/*
 * Checks the nodes of behaviour trees by the statuses they return and by a log that their leaves
 * write. A Probe leaf logs its name with a plus when it starts, the plain name for each update,
 * and the name with a status when it ends. The Nodes table holds factories; one test builds each
 * node, sets its Owner, ticks it and compares statuses and log. The other tests cover conditions,
 * registered delegates, weighted order and a whole tree run by a manager.
 */
using System.Linq;

namespace Gloamcraft.Battle.Tests;

public class BehaviourNodeTests
{
    private sealed class Agent : IAgent
    {
        public readonly List<string> Log = new();
        public Bundle? Bundle { get; set; }
        public Dictionary<object, Bundle> BehaviourToBundleMap { get; } = new();
        public string AgentString => "Test Agent";
    }

    /// <summary>A leaf that returns the given results in order and then repeats the last one. It logs each call.</summary>
    private sealed class Probe(string name, params Status[] results) : Behaviour<Agent>
    {
        /// <summary>
        /// Is not reset when the leaf ends, so a restarted leaf goes on through its list: A(F, S)
        /// fails in its first run and succeeds in its second.
        /// </summary>
        private int ticks;

        protected override Status Update()
        {
            Owner.Log.Add(name);
            // The index stops at the last result. With no results it would be -1 and throw, so a
            // probe needs at least one.
            return results[Math.Min(ticks++, results.Length - 1)];
        }

        protected override void OnInitialize() => Owner.Log.Add(name + "+");

        protected override void OnTerminate(Status status) => Owner.Log.Add(name + "-" + status);
    }

    private static readonly Status S = Status.Success, F = Status.Failure, R = Status.Running;

    private static Probe A(params Status[] results) => new("A", results);

    private static Probe B(params Status[] results) => new("B", results);

    private static Probe C(params Status[] results) => new("C", results);

    /// <summary>A name, a node, the results of its ticks, and the expected log of its leaves.</summary>
    public static TheoryData<string, Func<object>, Status[], string> Nodes => new()
    {
        { "leaf", () => A(R, R, R, S), [R, R, R, S, S], "A+ A A A A A-Success A+ A A-Success" },
        { "selector", () => new SimpleSelector<Agent>(A(F), B(S), C(S)), [S], "A+ A A-Failure B+ B B-Success" },
        {
            "resumed selector", () => new SimpleSelector<Agent>(A(F), B(R, F), C(S)), [R, S],
            "A+ A A-Failure B+ B B B-Failure C+ C C-Success"
        },
        { "empty selector", () => new SimpleSelector<Agent>(), [F], "" },
        { "selector skips the empty", () => new SimpleSelector<Agent>(new Sequence<Agent>(), A(S)), [S], "A+ A A-Success" },
        { "sequence", () => new Sequence<Agent>(A(S), B(F), C(S)), [F], "A+ A A-Success B+ B B-Failure" },
        { "resumed sequence", () => new Sequence<Agent>(A(R, S), B(S)), [R, S], "A+ A A A-Success B+ B B-Success" },
        { "empty sequence", () => new Sequence<Agent>(), [S], "" },
        { "sequence stops at the empty", () => new Sequence<Agent>(new SimpleSelector<Agent>(), A(S)), [F], "" },
        {
            "priority", () => new PrioritySelector<Agent>(A(F, S), B(R, F)), [R, S],
            "A+ A A-Failure B+ B B B-Failure B-Aborted A+ A A-Success"
        },
        { "all, one fails", () => Parallel(Policy.RequireAll, A(S), B(F)), [F], "A+ A A-Success B+ B B-Failure" },
        { "all, one runs", () => Parallel(Policy.RequireAll, A(S), B(R, S)), [R, S], "A+ A A-Success B+ B B B-Success" },
        { "one of two", () => Parallel(Policy.RequireOne, A(F), B(S)), [S], "A+ A A-Failure B+ B B-Success" },
        { "one still runs", () => Parallel(Policy.RequireOne, A(F), B(R)), [R], "A+ A A-Failure B+ B" },
        { "inverter", () => new Inverter<Agent>(A(S, F, R)), [F, S, R], "A+ A A-Success A+ A A-Failure A+ A" },
        { "childless", () => new Inverter<Agent>(), [F], "" },
        { "forced", () => new ForceStatusDecorator<Agent>(A(F), R), [R, R], "A+ A A-Failure A+ A A-Failure" },
        { "forced to nothing", () => new ForceStatusDecorator<Agent>(A(S), Status.NotInitialized), [F], "" },
        { "limiter", () => new Limiter<Agent>(A(R), 2), [R, R, F], "A+ A A" },
        { "repeater", () => new Repeater<Agent>(A(R, S, F, S), 3), [R, S], "A+ A A A-Success A+ A A-Failure A+ A A-Success" },
        { "until success", () => new RepeatUntilSucceed<Agent>(A(F, F, S)), [S], "A+ A A-Failure A+ A A-Failure A+ A A-Success" },
        {
            "attempts", () => new LimitedNumberOfAttemptsDecorator<Agent>(A(F), 1), [R, S, S],
            "A+ A A-Failure A+ A A-Failure A+ A A-Failure"
        },
        { "successes", () => new LimitedNumberOfSuccessfullAttemptsDecorator<Agent>(A(S), 1), [S, F], "A+ A A-Success" },
        { "time limit", () => new LimitedExecutionTimeDecorator<Agent>(A(R), 0.01f), [R, R, R], "A+ A A A" },
        { "until", () => A(S).Until(agent => agent.Log.Count > 3), [R, S], "A+ A A-Success A+ A A-Success" },
        { "succeed if", () => A(R).SucceedIf(agent => agent.Log.Count > 2), [R, S, S], "A+ A A A" },
        { "fail if", () => A(S).FailIf(_ => true), [F], "" },
        { "enter and run if", () => A(S).EnterAndRunIf(_ => true, _ => false), [F], "" },
    };

    /// <summary>
    /// Adds the children in the order in which they are ticked. A finished child is not ticked
    /// again while another still runs: with A(S) and B(R, S) under RequireAll, A logs one update
    /// and B logs two.
    /// </summary>
    private static Parallel<Agent> Parallel(Policy policy, params Behaviour<Agent>[] children)
    {
        var parallel = new Parallel<Agent>(policy);
        foreach (var child in children)
            parallel.AddChild(child);
        return parallel;
    }

    [Theory]
    [MemberData(nameof(Nodes))]
    public void Nodes_run_their_children(string name, Func<object> make, Status[] results, string log)
    {
        var agent = new Agent();
        var node = (Behaviour<Agent>)make();
        // The leaves log through their own Owner, so the agent must reach them from the root
        // before the first tick.
        node.Owner = agent;
        // Ticks once for each expected status; ToArray finishes the ticks before the log is read.
        // One tick can hold several runs: the repeater with 3 returns Running, then ends three
        // runs with Success, Failure and Success in its second tick. The limiter with 2 fails on
        // the third tick without touching its leaf.
        Assert.Equal(results, results.Select(_ => node.Tick()).ToArray());
        // In the priority case, B fails in the second tick and is then aborted, after which A
        // starts afresh and succeeds. The log is passed as the message because Assert.True would
        // not show it.
        Assert.True(log == string.Join(' ', agent.Log), name + ": " + string.Join(' ', agent.Log));
    }

    [Fact]
    public void RepeatUntilSucceed_pauses_after_3000_failures()
    {
        var agent = new Agent();
        // The leaf fails without end, so the node has to leave its loop and return Running for the
        // tick to finish.
        Assert.Equal(R, new RepeatUntilSucceed<Agent>(A(F)) { Owner = agent }.Tick());
        // A failed run logs three entries, A+, A and A-Failure, so 3000 entries mean 1000 runs in
        // one tick.
        Assert.Equal(3000, agent.Log.Count);
    }

    [Fact]
    public void Abort_calls_the_end_handler_and_reset_does_not()
    {
        var agent = new Agent();
        var node = A(R);
        node.Owner = agent;
        // Each condition counts in one state: before the first tick, EnterIf bars entry while
        // CanAbort ignores its condition; while the node runs, it is the other way round.
        node.EnterIf(_ => false).InterruptibleWhen(_ => false);
        Assert.False(node.CanEnter());
        Assert.True(node.CanAbort());
        // Tick does not ask CanEnter, so the leaf starts in spite of its condition.
        node.Tick();
        Assert.True(node.CanEnter());
        Assert.False(node.CanAbort());
        node.Reset();
        Assert.Equal(Status.NotInitialized, node.Status);
        // Reset has written nothing to the log, and Abort still calls the end handler after it.
        node.Abort();
        Assert.Equal("A+ A A-Aborted", string.Join(' ', agent.Log));
    }

    [Fact]
    public void Registered_actions_and_conditions_can_be_used_as_nodes()
    {
        var agent = new Agent();
        var action = Behaviour<Agent>.AddInsantAction(a => a.Log.Add("act"));
        var condition = Behaviour<Agent>.AddCondition(a => a.Log.Count > 0);
        // The sign tells the two kinds of id apart, and zero is neither.
        Assert.True(action > 0 && condition < 0);
        var sequence = new Sequence<Agent>(action, condition, A(S)) { Owner = agent };
        // CanEnter has already run the action and evaluated the condition, so the tick continues after them.
        Assert.True(sequence.CanEnter());
        Assert.Equal(S, sequence.Tick());
        Assert.Equal("act A+ A A-Success", string.Join(' ', agent.Log));
        Assert.Throws<InvalidOperationException>(() => new Sequence<Agent>(0)[0]);
        Assert.Throws<InvalidOperationException>(() => new Sequence<Agent>("node"));
    }

    [Fact]
    public void ProbabilitySelector_orders_its_children_by_weight()
    {
        var firsts = new int[3];
        // Shared by the rounds: a provider created anew with seed 7 in each round would give the
        // same order 4000 times.
        var chances = new RandomnessProvider(7);
        for (var round = 0; round < 4000; round++)
        {
            var agent = new Agent();
            var children = new[] { A(F), B(F), C(F) };
            var weights = new NFloat[] { 1, 1, 2 };
            var selector = new ProbabilitySelector<Agent>(
                children.Zip(weights, (c, w) => KeyValuePair.Create((Behaviour<Agent>)c, w)), chances)
            { Owner = agent };
            Assert.Equal(F, selector.Tick());
            Assert.Equal(9, agent.Log.Count);
            firsts["ABC".IndexOf(agent.Log[0][0])]++;
        }
        // Weights 1, 1 and 2 put A first in about 1000 of 4000 rounds and C in about 2000; the
        // margin of 150 is some five standard deviations.
        Assert.InRange(firsts[0], 850, 1150);
        Assert.InRange(firsts[2], 1850, 2150);

        var refused = new ProbabilitySelector<Agent>(Enumerable.Empty<KeyValuePair<Behaviour<Agent>, NFloat>>(), chances);
        var twice = A(S);
        refused.AddChild(twice, 1);
        Assert.Throws<ArgumentException>(() => refused.AddChild(twice, 1));
        Assert.Equal(1, refused.Count);
    }

    private sealed class Tree(Behaviour<Agent> root) : BehaviourTree<Agent>
    {
        public int Blueprints;
        public Dictionary<string, object?>? Needed;

        protected override Behaviour<Agent> CreateBlueprint()
        {
            Blueprints++;
            // Invert turns the success of root into a failure, so the selector goes on to the
            // action and both appear in the log.
            return SimpleSelector(Invert(root), Execute(agent => agent.Log.Add("act")));
        }

        protected override Dictionary<string, object?>? NeededBundleInformation(Agent owner) => Needed;
    }

    [Fact]
    public void A_manager_builds_a_tree_once_and_runs_its_root()
    {
        var agent = new Agent { Bundle = new Bundle() };
        var manager = new BehaviourManager<Agent>(agent);
        // Without a current behaviour this must pass without an exception or a log entry.
        manager.ExecuteBehaviour();
        var tree = new Tree(A(S));
        Assert.Equal(Status.NotInitialized, tree.Status);
        manager.ChangeBehaviour(tree, false);
        manager.ChangeBehaviour(tree, true);
        Assert.Same(manager.CurrentBehaviour, manager.PreviousBehaviour);
        Assert.Equal(1, tree.Blueprints);
        Assert.Equal(3, agent.BehaviourToBundleMap.Count);
        Assert.All(agent.BehaviourToBundleMap.Values, bundle => Assert.Same(agent.Bundle, bundle));
        manager.ExecuteBehaviour();
        Assert.Equal("A+ A A-Success act", string.Join(' ', agent.Log));
        Assert.Equal(S, tree.Status);

        // The agent's bundle is empty, so the needed key Map is missing. Setting Owner does not
        // check this; reading Root does.
        var lacking = new Tree(A(S)) { Owner = agent, Needed = new() { ["Map"] = null } };
        Assert.StartsWith(
            "Map is not present in the bundle  in", Assert.Throws<InvalidOperationException>(() => lacking.Root).Message);
    }
}
