namespace Gloamcraft.Base;

/// <summary>Marks the step after which the <see cref="InjectionMapper"/> may be read.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class InjectingFinishedAttribute() : AppInitializationAttribute(OrderValue, false)
{
    public const int OrderValue = 19;
}
