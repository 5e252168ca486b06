using System.Reflection;

namespace Gloamcraft.Base;

/// <summary>
/// An object that exists once per process, made on the first read, by a registered instantiator if there is one.
/// </summary>
public abstract class GenericSingleton<T> : GenericSingleton<T, T>
    where T : class;

/// <summary>A singleton of class <typeparamref name="R"/> known as an <typeparamref name="I"/>.</summary>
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

    /// <summary>Constructors of singletons need not be public.</summary>
    public static T Create<T>()
        where T : class =>
        InjectionMapper.HasInstantiator<T>()
            ? InjectionMapper.Instantiate<T>()
            : (T)Activator.CreateInstance(typeof(T), AnyConstructor, null, null, null)!;
}
