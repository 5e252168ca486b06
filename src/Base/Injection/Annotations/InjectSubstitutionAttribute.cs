namespace Gloamcraft.Base;

/// <summary>
/// Replaces the original type by this class. It is meant for objects that the engine creates, such as components.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class InjectSubstitutionAttribute(InjectionOrder order, Type? originalType = null)
    : AppInitializationAttribute((int)order, false)
{
    public Type? OriginalType => originalType;
}
