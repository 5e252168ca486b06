namespace Gloamcraft.Base;

/// <summary>Runs the static method, which adds entries to the <see cref="InjectionMapper"/>.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class InjectAnythingAttribute(InjectionOrder order) : ExecuteOnAppInitializationAttribute((int)order, false);
