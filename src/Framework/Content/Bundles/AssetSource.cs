namespace Gloamcraft.Framework;

/// <summary>Where an object lives: among the program's own resources, or in a bundle. The default is nowhere.</summary>
public readonly record struct AssetSource(string? Path, string? BundleName = null)
{
    public bool IsValid => !string.IsNullOrWhiteSpace(Path);
    public bool LoadFromResources => string.IsNullOrWhiteSpace(BundleName);

    /// <summary>One blank is as good as another.</summary>
    private (string?, string?) Identity => (IsValid ? Path : null, LoadFromResources ? null : BundleName);

    public bool Equals(AssetSource other) => Identity == other.Identity;

    public override int GetHashCode() => Identity.GetHashCode();

    public override string ToString() => $"{(LoadFromResources ? "Resources" : BundleName)}::{Path}";
}
