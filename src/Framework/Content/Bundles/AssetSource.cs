namespace Gloamcraft.Framework;

/// <summary>The location of an object: in the program's own resources, or in a bundle. The default value means nowhere.</summary>
public readonly record struct AssetSource(string? Path, string? BundleName = null)
{
    public bool IsValid => !string.IsNullOrWhiteSpace(Path);
    public bool LoadFromResources => string.IsNullOrWhiteSpace(BundleName);

    /// <summary>Treats all empty paths as equal, and so all names that mean "no bundle".</summary>
    private (string?, string?) Identity => (IsValid ? Path : null, LoadFromResources ? null : BundleName);

    public bool Equals(AssetSource other) => Identity == other.Identity;

    public override int GetHashCode() => Identity.GetHashCode();

    public override string ToString() => $"{(LoadFromResources ? "Resources" : BundleName)}::{Path}";
}
