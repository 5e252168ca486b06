namespace Gloamcraft.Base;

/// <summary>This class takes the place of the original type, or its own: for what the engine makes, as components.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class InjectSubstitutionAttribute(InjectionOrder order, Type? originalType = null)
    : AppInitializationAttribute((int)order, false)
{
    public Type? OriginalType => originalType;
}
