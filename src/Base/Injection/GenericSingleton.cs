using System.Reflection;

namespace Gloamcraft.Base;

/// <summary>
/// A class with one instance per process. The instance is created when it is first read, by a registered factory if there is one.
/// </summary>
public abstract class GenericSingleton<T> : GenericSingleton<T, T>
    where T : class;

/// <summary>A singleton of the class <typeparamref name="R"/> that is accessed as an <typeparamref name="I"/>.</summary>
public abstract class GenericSingleton<R, I>
    where R : class, I
    where I : class
{
    protected GenericSingleton()
    {
    }

    public static I Instance => Nested.instance.Value;

    private static class Nested
    {
        internal static readonly Lazy<I> instance =
            new(() => InjectionMapper.HasInstantiator<I>() ? InjectionMapper.Instantiate<I>() : SingletonFactory.Create<R>());
    }
}

internal static class SingletonFactory
{
    private const BindingFlags AnyConstructor =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DoNotWrapExceptions;

    /// <summary>The constructor may be private.</summary>
    public static T Create<T>()
        where T : class =>
        InjectionMapper.HasInstantiator<T>()
            ? InjectionMapper.Instantiate<T>()
            : (T)Activator.CreateInstance(typeof(T), AnyConstructor, null, null, null)!;
}
