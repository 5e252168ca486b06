namespace Gloamcraft.Framework;

/// <summary>Says to which components an addon can be added.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class CanBeAddedOnAttribute(
    string addonGroup, bool canBeAddedMultipleTimes, bool supportExtendedComponents, params Type[] componentType) : Attribute
{
    public CanBeAddedOnAttribute(params Type[] componentType)
        : this(true, componentType)
    {
    }

    public CanBeAddedOnAttribute(bool supportExtendedComponents, params Type[] componentType)
        : this("Other", supportExtendedComponents, componentType)
    {
    }

    public CanBeAddedOnAttribute(string addonGroup, bool supportExtendedComponents, params Type[] componentType)
        : this(addonGroup, false, supportExtendedComponents, componentType)
    {
    }

    public IReadOnlySet<Type> ComponentTypes { get; } = new HashSet<Type>(componentType);
    public bool SupportExtendedComponents { get; } = supportExtendedComponents;
    public string AddonGroupName { get; } = addonGroup;
    public bool CanBeAddedMultipleTimes { get; } = canBeAddedMultipleTimes;
}
