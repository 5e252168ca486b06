namespace Gloamcraft.Framework;

/// <summary>
/// The base of every settings singleton. Constructing one installs it: the newest object of the family is the instance,
/// so a loaded document replaces the defaults. References taken earlier keep pointing at the replaced object.
/// </summary>
public abstract class NSettings<T>
    where T : NSettings<T>
{
    private static T? instance;

    protected NSettings() => instance = (T)this;

    /// <summary>Made on first use, by the registered instantiator if there is one.</summary>
    public static T Instance =>
        instance ?? (InjectionMapper.HasInstantiator<T>()
            ? InjectionMapper.Instantiate<T>()
            : (T)Activator.CreateInstance(typeof(T), nonPublic: true)!);
}
