namespace Gloamcraft.Battle;

/// <summary>Names for computer players. They all have the same ending, so that nobody mistakes them for people.</summary>
public static class ComputerNames
{
    private const string Mark = " (bot)";

    public static string Marked(string name) => name + Mark;

    public static bool IsMarked(string? name) => name?.EndsWith(Mark, StringComparison.Ordinal) == true;
}
