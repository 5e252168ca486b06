namespace Gloamcraft.Base;

/// <summary>
/// Registers this class in the <see cref="InjectionMapper"/> for the original type, or for itself if none is given. Each request
/// creates a new object. The arguments are those of the marked constructor, or those of the class's only constructor.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Constructor, Inherited = false)]
public sealed class InjectInstantiatorAttribute(InjectionOrder order, Type? originalType = null)
    : AppInitializationAttribute((int)order, false)
{
    public Type? OriginalType => originalType;
}
