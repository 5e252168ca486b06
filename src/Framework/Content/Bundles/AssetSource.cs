namespace Gloamcraft.Framework;

/// <summary>Where an object lives: among the program's own resources, or in a bundle. The default is nowhere.</summary>
public readonly record struct AssetSource(string? Path, string? BundleName = null)
{
    public bool IsValid => !string.IsNullOrWhiteSpace(Path);
    public bool LoadFromResources => string.IsNullOrWhiteSpace(BundleName);

    public override string ToString() => $"{(LoadFromResources ? "Resources" : BundleName)}::{Path}";
}
