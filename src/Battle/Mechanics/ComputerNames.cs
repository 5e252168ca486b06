namespace Gloamcraft.Battle;

/// <summary>No computer player passes for a person: their names end alike.</summary>
public static class ComputerNames
{
    private const string Mark = " (bot)";

    public static string Marked(string name) => name + Mark;

    public static bool IsMarked(string? name) => name?.EndsWith(Mark, StringComparison.Ordinal) == true;
}
