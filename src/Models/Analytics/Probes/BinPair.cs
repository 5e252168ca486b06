namespace Gloamcraft.Models;

/// <summary>How many frames took between so many milliseconds.</summary>
public record struct BinPair(float Minimum, float Maximum, int Count = 0);
