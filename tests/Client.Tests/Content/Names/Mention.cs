using System.Text.RegularExpressions;

namespace Gloamcraft.Client.Tests;

/// <summary>A string literal in the code or a value in a content file.</summary>
/// <param name="Text">The text, with "{}" for each interpolated value.</param>
/// <param name="Before">In code, the statement up to the string. In content, the attribute's name.</param>
/// <param name="After">In code, the rest of the statement.</param>
internal sealed record Mention(string Text, string File, string Before, string After = "")
{
    public const string Hole = "{}";

    /// <summary>The name of the class, also if it has several files.</summary>
    public string Class => File.Split('.')[0];

    /// <summary>Whether the text is only a part of a name: values are inserted, or something is appended to it.</summary>
    public bool IsPattern => Text.Contains(Hole) || Text.EndsWith('_') || Text.EndsWith('/') || After.TrimStart().StartsWith('+');

    /// <summary>Matches all names that the pattern can produce, with a group for each inserted value.</summary>
    public Regex ToRegex(RegexOptions options = RegexOptions.None) =>
        new("^" + Regex.Escape(Text).Replace(Regex.Escape(Hole), "(.+)") + (Text.Contains(Hole) ? "$" : "(.*)$"), options);

    public override string ToString() => $"{File}: '{Text}'";
}
