namespace Gloamcraft.Platform;

/// <summary>
/// Marks a field of a component or data asset that content files can set and that is copied with the object. The field may be
/// private.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AuthoredAttribute : Attribute
{
    /// <summary>Whether a file without this field is reported as faulty.</summary>
    public bool Required { get; set; }
}
