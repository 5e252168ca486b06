using System.Linq;
using System.Text.RegularExpressions;

namespace Gloamcraft.Game;

/// <summary>Checks whether code or content refers to a name, either completely or as a combination of known parts.</summary>
internal sealed partial class Names
{
    /// <summary>Shorter prefixes would match almost any name.</summary>
    private const int ShortestBeginning = 4;

    private readonly HashSet<string> whole, words, pieces;

    public Names(ProgramCode code, ContentNames content)
    {
        var texts = code.Strings.Concat(content.Values);
        whole = new(texts, StringComparer.OrdinalIgnoreCase);
        words = new(
            texts.Concat(code.Types.Select(type => type.Name)).Concat(code.Members)
                .Concat(code.Members.SelectMany(member => member.Split('_'))),
            StringComparer.OrdinalIgnoreCase);
        pieces = new(
            code.Strings.Concat(content.Values.Where(value => value.Contains('{'))).SelectMany(text => Holes().Split(text))
                .Where(piece => piece.Length >= ShortestBeginning || piece is "_"),
            StringComparer.OrdinalIgnoreCase);
    }

    public bool AreAsked(string name) => whole.Contains(name) || IsPutTogether(name) || HasEnding(name);

    /// <summary>
    /// For names with a common prefix, the prefix is written completely and code adds an ending such as "_title".
    /// </summary>
    private bool HasEnding(string name)
    {
        for (var end = name.IndexOf('_', 1); end > 0; end = name.IndexOf('_', end + 1))
        {
            if (pieces.Contains(name[end..]) && words.Contains(name[..end]))
                return true;
        }

        return false;
    }

    /// <summary>True if the name consists of a long first part, followed by values with other parts between them.</summary>
    private bool IsPutTogether(string name)
    {
        for (var start = ShortestBeginning; start < name.Length; start++)
        {
            if (name[start] is not ('/' or '_') && IsSeam(name, start)
                && pieces.Contains(name[..start]) && IsFilling(name[start..]))
            {
                return true;
            }
        }

        return false;
    }

    private bool IsFilling(string text)
    {
        if (IsWord(text))
            return true;
        for (var end = 1; end < text.Length; end++)
        {
            if (!IsSeam(text, end) || !IsWord(text[..end]))
                continue;
            // A value can be the name of a folder, followed by the name of a file in it.
            if (text[end] == '/' && pieces.Contains(text[(end + 1)..]))
                return true;
            for (var next = end + 1; next <= text.Length; next++)
            {
                if (pieces.Contains(text[end..next]) && (next == text.Length || IsFilling(text[next..])))
                    return true;
            }
        }

        return false;
    }

    /// <summary>Parts of a name are only joined at word boundaries.</summary>
    private static bool IsSeam(string name, int at) => !char.IsLetterOrDigit(name[at - 1]) || !char.IsLower(name[at]);

    private bool IsWord(string text) => char.IsLetterOrDigit(text[0]) && (words.Contains(text) || int.TryParse(text, out _));

    [GeneratedRegex(@"\{[^{}]*\}")]
    private static partial Regex Holes();
}
