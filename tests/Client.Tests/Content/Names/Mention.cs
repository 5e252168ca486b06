using System.Text.RegularExpressions;

namespace Gloamcraft.Client.Tests;

/// <summary>A string that the code or a content file writes down.</summary>
/// <param name="Text">With "{}" for each hole that is filled at run time.</param>
/// <param name="Before">In code the statement up to the string; in content the attribute's name.</param>
/// <param name="After">In code the rest of the statement.</param>
internal sealed record Mention(string Text, string File, string Before, string After = "")
{
    public const string Hole = "{}";

    /// <summary>The same for all files of a partial class.</summary>
    public string Class => File.Split('.')[0];

    /// <summary>Only a part of a name: it has holes, or something is appended to it.</summary>
    public bool IsPattern => Text.Contains(Hole) || Text.EndsWith('_') || Text.EndsWith('/') || After.TrimStart().StartsWith('+');

    /// <summary>The names that the pattern can become, with a group for each hole.</summary>
    public Regex ToRegex(RegexOptions options = RegexOptions.None) =>
        new("^" + Regex.Escape(Text).Replace(Regex.Escape(Hole), "(.+)") + (Text.Contains(Hole) ? "$" : "(.*)$"), options);

    public override string ToString() => $"{File}: '{Text}'";
}
