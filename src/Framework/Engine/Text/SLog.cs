/*
 * Accepts log calls and discards them, since each method body is empty; callers still evaluate the
 * message they pass.
 */
namespace Gloamcraft.Framework;

/// <summary>A logger whose output is disabled.</summary>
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
