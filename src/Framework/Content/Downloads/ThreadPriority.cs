namespace Gloamcraft.Framework;

/// <summary>How much of the bandwidth and of the processor downloads may use.</summary>
public enum ThreadPriority
{
    High = 0,
    Mid = 1,
    Low = 2,
}
