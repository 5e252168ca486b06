namespace Gloamcraft.Base.Tests;

public class AppInitializationTests
{
    private static readonly List<string> Trace = [];

    [Fact]
    public void Initialisers_run_in_two_phases_and_the_games_factories_replace_the_frameworks()
    {
        AppInitializerExecutor.RunFirstPhase();
        Assert.Equal(["any thread", "registrations"], Trace);
        Assert.Equal("game 3", InjectionMapper.Instantiate<int, Wand>(3).Name);
        Assert.Equal("plain", InjectionMapper.Instantiate<Wand>().Name);
        Assert.Equal(typeof(GameWand), InjectionMapper.GetSubstitution<Wand>());

        Trace.Clear();
        AppInitializerExecutor.RunSecondPhase();
        Assert.Equal(["early", "late"], Trace);
    }

    // Sorted by name, the steps would run in the opposite order.
    internal static class Steps
    {
        [ExecuteOnAppInitialization(100)]
        public static void A() => Trace.Add("late");

        [ExecuteOnAppInitialization(20)]
        public static void B() => Trace.Add("early");

        [InjectAnything(InjectionOrder.Util)]
        public static void C() => Trace.Add("registrations");

        [ExecuteOnAppInitialization(0, hasToBeCalledFromMainThread: false)]
        public static void D() => Trace.Add("any thread");
    }

    [InjectInstantiator(InjectionOrder.Game, typeof(Wand))]
    [InjectSubstitution(InjectionOrder.Game, typeof(Wand))]
    internal sealed class GameWand : Wand
    {
        public GameWand(int length) => Name = $"game {length}";
    }

    [InjectSubstitution(InjectionOrder.Util)]
    internal class Wand
    {
        [InjectInstantiator(InjectionOrder.Util)]
        public Wand() => Name = "plain";

        [InjectInstantiator(InjectionOrder.Util)]
        public Wand(int length) => Name = $"framework {length}";

        public string Name { get; protected init; }
    }
}
