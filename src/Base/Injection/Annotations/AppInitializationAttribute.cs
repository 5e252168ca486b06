namespace Gloamcraft.Base;

/// <summary>
/// Marks a step of the program's start. A generator collects the marks of all assemblies into two lists, which
/// <see cref="AppInitializer"/> runs by ascending order: first what any thread may do, then what needs the main thread.
/// </summary>
public abstract class AppInitializationAttribute(int order, bool hasToBeCalledFromMainThread) : Attribute
{
    public int Order => order;

    public bool HasToBeCalledFromMainThread => hasToBeCalledFromMainThread;
}
