namespace Gloamcraft.Base;

/// <summary>
/// Whoever asks the <see cref="InjectionMapper"/> for the original type, or without one for this class, gets a new object of
/// this class. The factory takes the arguments of the marked constructor, or of the marked class's only one.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Constructor, Inherited = false)]
public sealed class InjectInstantiatorAttribute(InjectionOrder order, Type? originalType = null)
    : AppInitializationAttribute((int)order, false)
{
    public Type? OriginalType => originalType;
}
