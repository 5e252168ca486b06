/*
 * Checks the binary patches of Delta in both directions: Create must find moved blocks and keep
 * the patch small, and ApplyToFile must rebuild the new file from the old one. The tests go
 * through Apply, which feeds the old bytes and the patch to ApplyToFile and collects the output in
 * memory. Hand-written patches pin down the text format and the message for each kind of damage.
 */
using System.IO;
using System.Text;

namespace Gloamcraft.Framework.Tests;

public sealed class DeltaTests
{
    [Fact]
    public void Patch_is_small_and_recreates_the_new_file()
    {
        var old = new byte[300_000];
        new Random(1).NextBytes(old);
        // 149,997 old bytes, 13 new ones, 99,993 older bytes and one more make 250,004 bytes. The
        // two old blocks have swapped places, so a patch of at most 60 bytes has to copy from any
        // offset.
        byte[] changed = [.. old[100_003..250_000], .. "something new"u8, .. old[7..100_000], 42];
        var patch = Delta.Create(old, changed);
        Assert.InRange(patch.Length, 20, 60);
        Assert.Equal(changed, Apply(old, patch));
    }

    /// <summary>
    /// The size F is 15: three bytes copied from offset 2, the two inserted bytes XY, and A = 10
    /// bytes copied from offset 0. The text "wrong" before the last ';' must not make the patch
    /// fail.
    /// </summary>
    [Fact]
    public void Published_patch_format_is_applied() =>
        Assert.Equal("cdeXYabcdefghij", Encoding.ASCII.GetString(Apply("abcdefghij"u8.ToArray(), "F\n3@2,2:XYA@0,wrong;"u8)));

    /// <summary>
    /// Each patch breaks one rule. In "3\n3:ab" the count fits the promised size, but only two
    /// bytes follow; in "3\n2:ab0;" the patch ends properly after two of three bytes.
    /// </summary>
    [Theory]
    [InlineData("3 ", @"size integer not terminated by '\n'")]
    [InlineData("3\n3@0;", "copy command not terminated by ','")]
    [InlineData("3\n4@0,", "copy exceeds output file size")]
    [InlineData("3\n3@3~~~~~,", "copy extends past end of input")]
    [InlineData("1\n2:ab", "insert command gives an output larger than predicted")]
    [InlineData("3\n3:ab", "insert count exceeds size of delta")]
    [InlineData("3\n2:ab0;", "generated size does not match predicted size")]
    [InlineData("3\n2!", "unknown delta operator")]
    [InlineData("2\n2:ab", "unterminated delta")]
    public void Invalid_patch_is_refused(string patch, string why) =>
        Assert.Equal(why, Assert.Throws<InvalidDataException>(() => Apply(new byte[5], Encoding.ASCII.GetBytes(patch))).Message);

    private static byte[] Apply(byte[] old, ReadOnlySpan<byte> patch)
    {
        var result = new MemoryStream();
        Delta.ApplyToFile(new MemoryStream(old), patch, result);
        return result.ToArray();
    }
}
