namespace Gloamcraft.Platform;

/// <summary>A ring on the ground whose air pushes the picture aside, by a share of the screen's height.</summary>
public readonly record struct ShockWave(Vector3 Place, float Radius, float Strength);
