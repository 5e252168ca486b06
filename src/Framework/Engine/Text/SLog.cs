namespace Gloamcraft.Framework;

/// <summary>Says nothing.</summary>
public static class SLog
{
    public static void Fine(NLogger? logger, string message)
    {
    }

    public static void Info(NLogger? logger, string message)
    {
    }

    public static void Error(NLogger? logger, string message)
    {
    }

    public static void Error(string message)
    {
    }
}
