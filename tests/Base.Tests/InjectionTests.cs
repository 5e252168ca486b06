/*
 * Checks how singletons get their instance and how InjectionMapper finds the factory for a type.
 * Factories and singleton instances are static and outlive a test, so a factory must be registered
 * before Instance is first read. The nested types give tests their own entries in that shared
 * state.
 */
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

    /// <summary>
    /// No factory is registered for this class, and its constructor counts the attempt before it
    /// throws.
    /// </summary>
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

    /// <summary>
    /// The first factory for Tool would throw, so getting a BetterTool proves that the second
    /// replaced it. Round is looked up by its second type argument, IShape, which is why the
    /// factory for Square wins over the one for Round.
    /// </summary>
    [Fact]
    public void Last_registered_factory_creates_the_singleton()
    {
        InjectionMapper.RegisterInstantiator<Tool>(() => throw new InvalidOperationException());
        InjectionMapper.RegisterInstantiator<Tool>(() => new BetterTool());
        InjectionMapper.RegisterInstantiator(() => new Round());
        InjectionMapper.RegisterInstantiator<IShape>(() => new Square());
        Assert.IsType<BetterTool>(Tool.Instance);
        Assert.Same(Tool.Instance, Tool.Instance);
        Assert.IsType<Square>(Round.Instance);
    }

    /// <summary>
    /// Both reads throw, but the constructor has run once: the failure is remembered.
    /// </summary>
    [Fact]
    public void Singleton_whose_creation_failed_is_not_created_again()
    {
        Assert.Throws<InvalidOperationException>(() => Broken.Instance);
        Assert.Throws<InvalidOperationException>(() => Broken.Instance);
        Assert.Equal(1, Broken.Attempts);
    }

    /// <summary>
    /// The parameter types are part of the key, so a factory taking a string isn't found for a
    /// string and an int. The error message names the result and the parameters.
    /// </summary>
    [Fact]
    public void Factories_are_found_by_their_parameter_types_and_result()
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

    /// <summary>
    /// Covariance lets a Func&lt;string&gt; pass as Func&lt;IComparable&gt;, but the delegate
    /// object keeps its own type. The mapper must therefore go by the type argument of the
    /// registration, not by the delegate's return type.
    /// </summary>
    [Fact]
    public void Factory_that_returns_a_derived_type_is_found_by_the_registered_type()
    {
        InjectionMapper.RegisterInstantiator<IComparable>(new Func<string>(() => "made"));
        Assert.Equal("made", InjectionMapper.Instantiate<IComparable>());
    }

    /// <summary>
    /// The count stays at 1, since the second dispatch finds no listener.
    /// </summary>
    [Fact]
    public void Cleared_model_has_no_listeners()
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
