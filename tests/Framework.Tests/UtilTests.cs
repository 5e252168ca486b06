/*
 * Pins down the results of number formatting, checksums and a dictionary stored in a file. The
 * tests call the helpers directly and need no running engine.
 */
using System.IO;
using System.Linq;

namespace Gloamcraft.Framework.Tests;

public class UtilTests
{
    /// <summary>
    /// Up to four digits stay in front of the unit, and the rest is cut off, not rounded: 15999
    /// gives 15K. The smallest long is included because it has no positive counterpart.
    /// </summary>
    [Theory]
    [InlineData(9999, "9999")]
    [InlineData(15999, "15K")]
    [InlineData(9999999, "9999K")]
    [InlineData(10000000, "10M")]
    [InlineData(-25000, "-25K")]
    [InlineData(long.MinValue, "-9223372036B")]
    public void Large_numbers_are_shortened_with_a_unit(long number, string text) =>
        Assert.Equal(text, NumbersUtil.ConvertNumberToKMBString(number));

    [Theory]
    [InlineData(1234567, "1,234,567")]
    [InlineData(1000, "1,000")]
    [InlineData(999, "999")]
    [InlineData(-1234, "-1234")]
    public void Digits_are_grouped_in_threes(long number, string text) =>
        Assert.Equal(text, NumbersUtil.NumberToStringWithSeparators(number, ','));

    [Fact]
    public void Checksums_and_signs()
    {
        // Doubling every second digit from the right gives a sum of 70, which 10 divides. With a
        // last digit of 0 it is 67.
        Assert.True(NumbersUtil.LuhnCheck(79927398713));
        Assert.False(NumbersUtil.LuhnCheck(79927398710));
        Assert.False(NumbersUtil.LuhnCheck(""));
        Assert.Equal(-3, NumbersUtil.NumberWithoutTrailingZeros(-300));
        Assert.Equal(["+0", "-7", "+7"], new long[] { 0, -7, 7 }.Select(StringUtil.ToStringWithSign));
    }

    [Fact]
    public void DiskDictionary_is_read_as_written()
    {
        var file = Path.GetTempFileName();
        var written = new DiskDictionary(file, "::");
        // The value contains the separator, so only the first one in a line may split it.
        written.AddNewPair("a", "1::2");
        written.AddOrOverwriteNewPair("b", "");
        written.SaveToDisk();
        File.AppendAllText(file, "no pair\n");
        var read = new DiskDictionary(file, "::");
        // An empty value stays distinct from a missing key, which gives null, and the line without
        // a separator is skipped.
        Assert.Equal(["1::2", "", null], new[] { "a", "b", "c" }.Select(read.GetValue));
        File.Delete(file);
    }
}
