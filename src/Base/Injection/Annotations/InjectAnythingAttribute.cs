namespace Gloamcraft.Base;

/// <summary>The static method makes entries in the <see cref="InjectionMapper"/> by itself.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class InjectAnythingAttribute(InjectionOrder order) : ExecuteOnAppInitializationAttribute((int)order, false);
