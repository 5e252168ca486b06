namespace Gloamcraft.Framework;

/// <summary>
/// The base class of all settings singletons. The newest object becomes the instance, so a loaded document replaces the defaults.
/// References to the previous object aren't updated.
/// </summary>
public abstract class NSettings<T>
    where T : NSettings<T>
{
    private static T? instance;

    protected NSettings() => instance = (T)this;

    /// <summary>Created when it is first read, by the registered instantiator if there is one.</summary>
    public static T Instance =>
        instance ?? (InjectionMapper.HasInstantiator<T>()
            ? InjectionMapper.Instantiate<T>()
            : (T)Activator.CreateInstance(typeof(T), nonPublic: true)!);
}
