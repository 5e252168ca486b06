namespace Gloamcraft.Base;

/// <summary>Runs the static method once at the program's start.</summary>
[AttributeUsage(AttributeTargets.Method)]
public class ExecuteOnAppInitializationAttribute(int order, bool hasToBeCalledFromMainThread = true)
    : AppInitializationAttribute(order, hasToBeCalledFromMainThread);
