using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Gloamcraft.Client.Tests;

/// <summary>
/// All strings in the game's code and content. Tests select the names of resources, texts and sounds among them by their format
/// and context.
/// </summary>
internal static class Mentions
{
    private const string Literal = """
        \$"(?:[^"{\\\n]|\\.|\{\{|\{[^}\n]*\})*"|"(?:[^"\\\n]|\\.)*"
        """;

    // Comments and character literals are matched as well, so that quotes in them don't start a string. If a constant of the same
    // file is a call's first argument, its text is included there, too.
    private static readonly Regex Token = new($@"//.*|'(?:[^'\\]|\\.)'|(?<literal>{Literal})|(?<=\(\s*)[A-Z]\w*(?=[,)])");
    private static readonly Regex Constant = new("""const string (\w+) =\s*"([^"]*)";""");
    private static readonly Regex Appended = new(@"(\w+)\s*\+\s*$", RegexOptions.RightToLeft);
    private static readonly Regex Filling = new(@"\{([^{}]*)\}");

    private static readonly string[] Client = ["Client", "Models", "BattleView"];

    public static IReadOnlyList<Mention> InClient { get; } = [.. Client.SelectMany(InCode), .. InCode("Framework")];

    /// <summary>Includes the battle and the server, because their texts are translated by the client.</summary>
    public static IReadOnlyList<Mention> InAllCode { get; } = [.. InClient, .. InCode("Battle"), .. InCode("Server")];

    public static IReadOnlyList<Mention> InContent { get; } =
    [
        .. from file in Directory.EnumerateFiles(Repository.Content, "*", SearchOption.AllDirectories)
           where Path.GetExtension(file) is ".xml" or ".scene"
           from attribute in XDocument.Load(file).Descendants().Attributes()
           from value in attribute.Value.Split('|', StringSplitOptions.RemoveEmptyEntries)
           select new Mention(Filling.Replace(value, Mention.Hole), Path.GetFileName(file), attribute.Name.LocalName),
        .. from file in Directory.EnumerateFiles(Path.Combine(Repository.Content, "UIPrefabs"), "*", SearchOption.AllDirectories)
           from item in Path.GetExtension(file) switch
           {
               ".txt" => File.ReadLines(file),
               ".xml" => XDocument.Load(file).Descendants("item").Where(item => !item.HasElements).Select(item => item.Value),
               _ => [],
           }
           select new Mention(item, Path.GetFileName(file), "item"),
    ];

    /// <summary>Lists everything that fails the condition. It also fails if there is nothing to check.</summary>
    public static void AssertAll<T>(IEnumerable<T> subjects, Func<T, bool> isSound)
    {
        var all = subjects.ToList();
        Assert.NotEmpty(all);
        var faults = all.Where(subject => !isSound(subject)).Select(subject => subject!.ToString()).Distinct().ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>Returns the classes whose code matches the pattern, with names as in <see cref="Mention.Class"/>.</summary>
    public static HashSet<string> ClientClassesWith(string pattern) =>
    [
        .. Client.SelectMany(FilesOf).Where(file => Regex.IsMatch(File.ReadAllText(file), pattern))
            .Select(file => Path.GetFileName(file).Split('.')[0]),
    ];

    private static IEnumerable<Mention> InCode(string project) => FilesOf(project).SelectMany(InFile);

    private static IEnumerable<string> FilesOf(string project) =>
        Directory.EnumerateFiles(Path.Combine(Repository.Root, "src", project), "*.cs", SearchOption.AllDirectories)
            .Where(file => !file.Replace('\\', '/').Contains($"/{project}/obj/"));

    private static IEnumerable<Mention> InFile(string file)
    {
        var code = File.ReadAllText(file);
        var constants = Constant.Matches(code).ToLookup(match => match.Groups[1].Value, match => match.Groups[2].Value);
        var tokens = Token.Matches(code).Where(token => token.Groups["literal"].Success || constants.Contains(token.Value));
        foreach (var token in tokens)
        {
            var end = token.Index + token.Length;
            var before = code[(code.LastIndexOfAny([';', '{', '}'], token.Index) + 1)..token.Index];
            var after = code[end..Math.Max(end, code.IndexOf(';', end))];
            var prefix = constants[Appended.Match(before).Groups[1].Value].FirstOrDefault();
            var written = constants[token.Value].FirstOrDefault() ?? token.Value.TrimStart('$')[1..^1];
            var text = Filling.Replace(written, hole => constants[hole.Groups[1].Value].FirstOrDefault() ?? Mention.Hole);
            yield return new Mention(prefix + text, Path.GetFileName(file), before, after);
        }
    }
}
