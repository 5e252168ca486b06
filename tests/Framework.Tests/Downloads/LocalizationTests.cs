/*
 * Covers the path of a localisation file from raw UTF-8 bytes to texts that are looked up by key.
 * LocalizationFileParser splits the bytes into pairs, and Vocabulary holds the pairs of one file
 * together with its language and searches the keys. Upper-casing by language code is tested here
 * too, because its result differs between languages for the same word.
 */
using System.Linq;
using System.Text;

namespace Gloamcraft.Framework.Tests;

public sealed class LocalizationTests
{
    /// <summary>
    /// The first '=' separates key and text, so "url=a=b" gives "a=b". A '#' marks a comment at the
    /// very start of a line, while " #b" is a key with its space kept. Lines without '=' or without
    /// a key are dropped, "\n" written out becomes a line break but "\t" stays, and the last of two
    /// equal keys wins.
    /// </summary>
    [Theory]
    [InlineData("a=1\r\n\r\nb=2\rc=3", "a:1|b:2|c:3")]
    [InlineData("#a=1\n #b=2\nplain\n=nameless", " #b:2")]
    [InlineData("url=a=b\nempty=", "url=a:b|empty:")]
    [InlineData(@"a = x\ny\tz", "a : x\ny\\tz")]
    [InlineData("a=1\na=é", "a:é")]
    public void Localisation_file_is_parsed_into_keys_and_texts(string file, string texts) => Assert.Equal(
        texts,
        string.Join('|', LocalizationFileParser.Parse(Encoding.UTF8.GetBytes(file)).Select(text => $"{text.Key}:{text.Value}")));

    /// <summary>
    /// Turkish maps i to a dotted capital, and Greek capitals lose the accent and turn the final
    /// sigma into the normal one.
    /// </summary>
    [Theory]
    [InlineData("istanbul", "tr_TR", "İSTANBUL")]
    [InlineData("istanbul", "en_US", "ISTANBUL")]
    [InlineData("μάγος", "el_GR", "ΜΑΓΟΣ")]
    public void Upper_case_depends_on_the_language(string word, string code, string capitals) =>
        Assert.Equal(capitals, word.ToUpper(code));

    [Fact]
    public void Vocabulary_that_is_initialised_again_contains_only_the_new_texts()
    {
        var words = new Vocabulary();
        Assert.Empty(words);
        words.Init("a=1"u8.ToArray(), LanguageInfo.German);
        // Init replaces both texts and language, so the key of the first file reads as null
        // afterwards.
        words.Init("b=2"u8.ToArray(), LanguageInfo.French);
        Assert.Equal((null, "2", LanguageInfo.French), (words["a"], words["b"], words.LanguageInfo));
    }

    [Fact]
    public void Key_searches_keep_the_order_of_the_file_and_invalid_ones_return_null()
    {
        IVocabulary words = new Vocabulary("shop_b=1\nin_shop=2\nshop_a=3\nshop_c=4"u8.ToArray(), LanguageInfo.Default);

        // The limit 2 cuts off shop_c, and -1 means no limit. The order is that of the file, not
        // the alphabet.
        Assert.Equal(["shop_b", "shop_a"], words.KeysThatBeginsWith("shop", 2));
        Assert.Equal(["shop_b", "in_shop", "shop_a", "shop_c"], words.KeysThatContain("shop", -1));
        Assert.Equal(["shop_a", "shop_c"], words.SafeKeysThatMatch("_[ac]$"));
        // An unclosed bracket is an invalid regular expression. The Safe variants answer bad input
        // with null, where KeysThatContain throws.
        Assert.All(
            [words.SafeKeysThatMatch("("), words.SafeKeysThatContain(""), words.SafeKeysThatBeginsWith(null)], Assert.Null);
        Assert.Throws<ArgumentException>(() => words.KeysThatContain(""));
    }
}
