/*
 * Checks the text helpers: cutting and cleaning texts, finding numbers in them, validating typed
 * characters and names, ordering right-to-left text for drawing, shortening, and handling paths
 * and JSON escapes. The expected values pin the edge cases, such as empty input, unclosed tags and
 * limits that fall inside an emoji. Invisible or direction-dependent characters are mostly given
 * as escapes, because editors may show them in another order.
 */
using System.Text;

namespace Gloamcraft.Base.Tests;

public class TextTests
{
    [Fact]
    public void Texts_are_cut_counted_and_cleaned()
    {
        Assert.Equal("3 of 7", "{0} of {1}".SwapPlaceholders(3, 7));
        // With true the last character stays readable.
        Assert.Equal("**c", "abc".ToPasswordString(true));
        Assert.Equal("", "  ".ToPasswordString(false));
        Assert.Equal("a\nb", "a\nb\nc".TrimLines(2));
        Assert.Equal("a\nb\nc", "a\nb\nc".TrimLines(5));
        // A limit of 0 means no limit, not an empty text.
        Assert.Equal("a\nb\nc", "a\nb\nc".TrimLines(0));
        // A ">" without a "<" is dropped too, and in the next case an unclosed "<" removes the
        // rest of the text.
        Assert.Equal("acde", "a<b>c</b>d>e".RemoveHTMLTags());
        Assert.Equal("x", "x<y".RemoveHTMLTags());
        Assert.Equal("two one\nfour three", "one two\r\nthree four".ReverseWordOrderPerLine());
        // Matches don't overlap, so "aaaa" holds two. An empty search text counts as 0 instead of
        // matching at each position.
        Assert.Equal(2, "aaaa".CountStringOccurrences("aa"));
        Assert.Equal(0, "aaaa".CountStringOccurrences(""));
        Assert.Equal("bXab", new StringBuilder("abXab").ReplaceFirstOccurence("a", "").ToString());
        Assert.Equal("098f6bcd4621d373cade4e832627b4f6", "test".ToMD5());
        Assert.Equal(1, "Crème".IndexOfIgnoreCaseAndDiacritics("REME"));
        // Assert.Same demands the same string object, so the second call must not create a new
        // text.
        Assert.Same(201.ToStringLookup(), 201.ToStringLookup());
    }

    /// <summary>
    /// Reading begins at the start index. Comma and point both serve as decimal separator, and a
    /// second separator ends the number: "1.2.3" gives 1.2. A minus sign isn't accepted. On failure
    /// the value is 0, which the test expects for null.
    /// </summary>
    [Theory]
    [InlineData("ab12,5x", 2, 12.5f)]
    [InlineData("1.2.3", 0, 1.2f)]
    [InlineData("12.", 0, 12f)]
    [InlineData("x", 0, null)]
    [InlineData("-5", 0, null)]
    [InlineData("", 0, null)]
    public void Numbers_inside_texts(string text, int start, float? expected)
    {
        Assert.Equal(expected != null, text.TryParseFloat(out var value, start));
        Assert.Equal(expected ?? 0f, value);
    }

    [Fact]
    public void Typed_characters_and_names()
    {
        Assert.True(StringValidator.ValidateCharacter('a', StringValidator.InputFilter.LettersAndDigits));
        Assert.False(StringValidator.ValidateCharacter('!', StringValidator.InputFilter.LettersAndDigits));
        // U+00E2 is a letter, but this filter doesn't take it.
        Assert.False(StringValidator.ValidateCharacter('\u00e2', StringValidator.InputFilter.LettersAndDigits));
        Assert.True(StringValidator.ValidateCharacter('!', StringValidator.InputFilter.All));
        Assert.False(StringValidator.ValidateCharacter('\t', StringValidator.InputFilter.All));
        // U+F700 lies in Unicode's private use area and is rejected even by the widest filter used
        // here.
        Assert.False(StringValidator.ValidateCharacter('\uf700', StringValidator.InputFilter.All));
        // A name starts with a letter. Single spaces, hyphens and apostrophes may stand between
        // letters; a doubled or trailing space makes it invalid.
        foreach (var good in new[] { "Morgana", "Mor gana", "Mor7", "Mor-gana", "O'Neil" })
            Assert.True(StringValidator.OnlyCharacterAndNumberValidation(good), good);
        foreach (var bad in new[] { "", "7Mor", "'Mor", "Mor_gana", "Mor  gana", "Morgana " })
            Assert.False(StringValidator.OnlyCharacterAndNumberValidation(bad), bad);
        Assert.False(StringValidator.OnlyCharacterValidation("Mor7"));
        Assert.False(StringValidator.OnlyCharacterValidation("Mor-gana"));
        // The same hyphen that is refused in "Mor-gana" passes when U+00B7 follows it.
        Assert.True(StringValidator.OnlyCharacterValidation("Mor-\u00b7gana"));
    }

    [Theory]
    // Hebrew is written from right to left. Numbers and Latin words in it keep their order, and brackets are mirrored.
    [InlineData("\u05d0\u05d1\u05d2", "\u05d2\u05d1\u05d0")]
    [InlineData("\u05d0\u05d1 123 \u05d2", "\u05d2 123 \u05d1\u05d0")]
    [InlineData("\u05d0 12:30 (ab cd)", "(ab cd) 12:30 \u05d0")]
    [InlineData("\u05d0\n\u05d1\u05d2", "\u05d0\n\u05d2\u05d1")]
    // The parts of an emoji keep their order.
    [InlineData("\u05d0👋🏽\u05d1🇻🇳", "🇻🇳\u05d1👋🏽\u05d0")]
    // Arabic letters get joined forms in visual order, lam and alef become one character, and digits don't affect the shape of
    // the letters beside them.
    [InlineData("\u0628\u0627", "\ufe8e\ufe91")]
    [InlineData("\u0633\u0644\u0627\u0645", "\ufee1\ufefc\ufeb3")]
    [InlineData("\u0628 5", "\u0665 \ufe8f")]
    [InlineData("plain (text)", "plain (text)")]
    public void Right_to_left_text_is_reordered(string reading, string drawn) =>
        Assert.Equal(drawn, reading.FixRightToLeftCharactersOrder());

    /// <summary>
    /// The limit counts UTF-16 units. The thumb with its skin tone takes 4, so "ab" plus the emoji
    /// needs 6 and a limit of 5 leaves only "ab". The family takes 2 + 1 + 2 + 1 + 2 = 8, so 7
    /// leaves nothing.
    /// </summary>
    [Theory]
    [InlineData("ab👍🏽c", 6, "ab👍🏽")]
    [InlineData("ab👍🏽c", 5, "ab")]
    [InlineData("👨‍👩‍👧", 7, "")]
    [InlineData("e\u0301e\u0301", 3, "e\u0301")]
    public void Shortened_text_consists_of_whole_characters(string text, int longest, string expected) =>
        Assert.Equal(expected, text.Shorten(longest));

    [Fact]
    public void Paths_and_json()
    {
        // The colon must go on each platform, although .NET on Linux lists only the slash and the
        // null character as invalid in file names.
        Assert.Equal("a_b_c", PathHelper.ReplaceInvalidFileNameChars("a/b:c", '_'));
        Assert.Equal("dir/file", PathHelper.StripExtension("dir/file.txt"));
        Assert.Equal("file", PathHelper.StripExtension("file."));
        // Nothing stands before the dot, so the result is null and not an empty text.
        Assert.Null(PathHelper.StripExtension(".cfg"));
        // The folder is compared without regard to case, but the rest of the path keeps its own.
        Assert.Equal("x/y.bin", PathHelper.GetPathRelativeTo("/DATA/App/x/y.bin", "/data/app"));
        Assert.Null(PathHelper.GetPathRelativeTo("/other/x", "/data/app"));
        Assert.Equal("\\\"\\n\\u0001\\u00E9/", JsonUtil.EscapeJsonString("\"\n\u0001\u00e9/"));
    }
}
