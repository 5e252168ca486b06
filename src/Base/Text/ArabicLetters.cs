namespace Gloamcraft.Base;

/// <summary>Selects the shapes of Arabic letters, which depend on the neighbouring letters.</summary>
internal static class ArabicLetters
{
    private const char Lam = '\u0644';
    private const char Tatweel = '\u0640';

    /// <summary>
    /// The shapes of each letter have consecutive codes in the order isolated, final, initial and medial. Letters that don't join
    /// the next one only have the first two.
    /// </summary>
    private static readonly Dictionary<char, (char Alone, int Shapes)> Forms = ReadForms();

    public static bool IsArabic(char c) => c >= '\u0600' && StringExtensions.IsRightToLeftCharacter(c);

    public static char[] Join(ReadOnlySpan<char> text)
    {
        var result = new List<char>(text.Length);
        var joinsNext = false;
        for (var i = 0; i < text.Length; i++)
        {
            var c = text[i];
            if (IsMark(c))
            {
                result.Add(c);
                continue;
            }

            var (alone, shapes) = ShapesOf(c);
            var joined = joinsNext && shapes >= 2;
            if (c == Lam && i + 1 < text.Length && LamAlef(text[i + 1]) is var ligature && ligature != 0)
            {
                result.Add((char)(ligature + (joined ? 1 : 0)));
                joinsNext = false;
                i++;
                continue;
            }

            joinsNext = shapes == 4 && NextJoins(text, i + 1);
            result.Add(alone == 0 ? c : (char)(alone + (joined ? 1 : 0) + (joinsNext ? 2 : 0)));
        }

        return [.. result];
    }

    private static bool NextJoins(ReadOnlySpan<char> text, int index)
    {
        while (index < text.Length && IsMark(text[index]))
            index++;
        return index < text.Length && ShapesOf(text[index]).Shapes >= 2;
    }

    private static (char Alone, int Shapes) ShapesOf(char c) =>
        c == Tatweel ? ('\0', 4) : Forms.TryGetValue(c, out var form) ? form : ('\0', 0);

    private static bool IsMark(char c) => c is >= '\u064b' and <= '\u065f' or '\u0670' or >= '\u06d6' and <= '\u06dc';

    private static int LamAlef(char alef) => alef switch
    {
        '\u0622' => 0xfef5,
        '\u0623' => 0xfef7,
        '\u0625' => 0xfef9,
        '\u0627' => 0xfefb,
        _ => 0,
    };

    private static Dictionary<char, (char, int)> ReadForms()
    {
        var forms = new Dictionary<char, (char, int)>();
        // The basic letters and their shapes have codes in the same order.
        var shape = '\ufe80';
        var letter = '\u0621';
        foreach (var count in "122224242444442222444444444444444224")
        {
            // Skips the tatweel and unused codes between the two ranges of letters.
            if (letter == '\u063b')
                letter = '\u0641';
            forms[letter++] = (shape, count - '0');
            shape += (char)(count - '0');
        }

        foreach (var (extra, first, count) in new[]
        {
            ('\u067e', '\ufb56', 4), ('\u0686', '\ufb7a', 4), ('\u0698', '\ufb8a', 2), ('\u06a9', '\ufb8e', 4),
            ('\u06af', '\ufb92', 4),
            ('\u06cc', '\ufbfc', 4), ('\u0679', '\ufb66', 4), ('\u0688', '\ufb88', 2), ('\u0691', '\ufb8c', 2),
            ('\u06ba', '\ufb9e', 2),
            ('\u06be', '\ufbaa', 4), ('\u06c1', '\ufba6', 4), ('\u06d2', '\ufbae', 2),
        })
        {
            forms[extra] = (first, count);
        }
        return forms;
    }
}
