namespace Gloamcraft.Base.Tests;

public class InjectionTests
{
    private class Tool : GenericSingleton<Tool>
    {
        protected Tool()
        {
        }
    }

    private class BetterTool : Tool;

    private interface IShape;

    private class Round : GenericSingleton<Round, IShape>, IShape;

    private class Square : IShape;

    private class Broken : GenericSingleton<Broken>
    {
        public static int Attempts;

        private Broken()
        {
            Attempts++;
            throw new InvalidOperationException("never");
        }
    }

    private class Model : BaseModel<Model>;

    [Fact]
    public void The_last_registration_makes_the_singleton()
    {
        InjectionMapper.RegisterInstantiator<Tool>(() => throw new InvalidOperationException());
        InjectionMapper.RegisterInstantiator<Tool>(() => new BetterTool());
        InjectionMapper.RegisterInstantiator(() => new Round());
        InjectionMapper.RegisterInstantiator<IShape>(() => new Square());
        Assert.IsType<BetterTool>(Tool.Instance);
        Assert.Same(Tool.Instance, Tool.Instance);
        Assert.IsType<Square>(Round.Instance);
    }

    [Fact]
    public void A_failed_singleton_is_not_made_again()
    {
        Assert.Throws<InvalidOperationException>(() => Broken.Instance);
        Assert.Throws<InvalidOperationException>(() => Broken.Instance);
        Assert.Equal(1, Broken.Attempts);
    }

    [Fact]
    public void Factories_are_known_by_their_whole_signature()
    {
        InjectionMapper.RegisterInstantiator<string, InjectionTests>(_ => new InjectionTests());
        Assert.True(InjectionMapper.HasInstantiator<string, InjectionTests>());
        Assert.False(InjectionMapper.HasInstantiator<string, int, InjectionTests>());
        var error = Assert.ThrowsAny<Exception>(() => InjectionMapper.Instantiate<string, int, IShape>("", 1));
        Assert.Equal(
            "Instantiator for type Gloamcraft.Base.Tests.InjectionTests.IShape "
            + "with parameters (System.String, System.Int32) doesn't exist.",
            error.Message);
    }

    [Fact]
    public void A_factory_of_a_narrower_class_counts_as_what_it_was_registered_for()
    {
        InjectionMapper.RegisterInstantiator<IComparable>(new Func<string>(() => "made"));
        Assert.Equal("made", InjectionMapper.Instantiate<IComparable>());
    }

    [Fact]
    public void A_cleared_model_forgets_its_listeners()
    {
        var type = EventManager.CreateEventType();
        var calls = 0;
        Model.Instance.Subscribe(type, () => calls++);
        Model.Instance.Dispatch(type);
        Model.Instance.Clear();
        Model.Instance.Dispatch(type);
        Assert.Equal(1, calls);
    }
}
