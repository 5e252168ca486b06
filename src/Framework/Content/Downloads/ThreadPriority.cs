namespace Gloamcraft.Framework;

/// <summary>How much of the line and the machine the downloads may take.</summary>
public enum ThreadPriority
{
    High = 0,
    Mid = 1,
    Low = 2,
}
