namespace Gloamcraft.Platform;

/// <summary>
/// Marks a field of a component or data asset, private ones too, that files under content/ set and copies carry over.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AuthoredAttribute : Attribute
{
    /// <summary>A file that leaves the field out is faulty.</summary>
    public bool Required { get; set; }
}
