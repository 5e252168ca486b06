namespace Gloamcraft.Platform;

/// <summary>A ring on the ground that distorts the picture. The strength is a fraction of the screen's height.</summary>
public readonly record struct ShockWave(Vector3 Place, float Radius, float Strength);
