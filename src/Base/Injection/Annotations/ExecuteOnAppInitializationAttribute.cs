namespace Gloamcraft.Base;

/// <summary>The static method runs once at the start.</summary>
[AttributeUsage(AttributeTargets.Method)]
public class ExecuteOnAppInitializationAttribute(int order, bool hasToBeCalledFromMainThread = true)
    : AppInitializationAttribute(order, hasToBeCalledFromMainThread);
