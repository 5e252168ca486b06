namespace Gloamcraft.Base;

/// <summary>
/// Marks a method or class for the program's start. A generator collects the marked members of all assemblies into two lists.
/// <see cref="AppInitializer"/> runs each list in ascending order: first what any thread may do, and then what needs the main
/// thread.
/// </summary>
public abstract class AppInitializationAttribute(int order, bool hasToBeCalledFromMainThread) : Attribute
{
    public int Order => order;

    public bool HasToBeCalledFromMainThread => hasToBeCalledFromMainThread;
}
