namespace Gloamcraft.Models;

/// <summary>The number of frames whose duration was within a range, in milliseconds.</summary>
public record struct BinPair(float Minimum, float Maximum, int Count = 0);
