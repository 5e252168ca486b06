/*
 * Checks how bytes of a translation file become key and value pairs, and how upper case depends on
 * the language code.
 */
using System.Linq;
using System.Text;

namespace Gloamcraft.Client.Tests;

public sealed class VocabularyTests
{
    /// <summary>
    /// Only a # in the first column starts a comment, the first = splits the line, and a repeated
    /// key keeps its last value.
    /// </summary>
    [Theory]
    [InlineData("a=1\r\n\r\nb=2\rc=3", "a:1|b:2|c:3")]
    [InlineData("#a=1\n #b=2\nplain\n=nameless", " #b:2")]
    [InlineData("url=a=b\nempty=", "url=a:b|empty:")]
    [InlineData(@"a = x\ny\tz", "a : x\ny\\tz")]
    [InlineData("a=1\na=é", "a:é")]
    public void Lines_become_texts(string file, string texts) => Assert.Equal(
        texts,
        string.Join('|', LocalizationFileParser.Parse(Encoding.UTF8.GetBytes(file)).Select(text => $"{text.Key}:{text.Value}")));

    [Theory]
    [InlineData("istanbul", "tr_TR", "İSTANBUL")]
    [InlineData("istanbul", "en_US", "ISTANBUL")]
    [InlineData("μάγος", "el_GR", "ΜΑΓΟΣ")]
    public void Capitals_follow_the_language(string word, string code, string capitals) =>
        Assert.Equal(capitals, word.ToUpper(code));
}
