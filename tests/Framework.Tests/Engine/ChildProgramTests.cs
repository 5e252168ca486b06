using System.Diagnostics;

namespace Gloamcraft.Framework.Tests;

public class ChildProgramTests
{
    [Theory]
    [InlineData("exit 0", null)]
    [InlineData("echo The disk is full. >&2; exit 3", "The program ended with 3:\nThe disk is full.")]
    [InlineData("exec sleep 1000", "The program did nothing for too long:\n")]
    public void Failed_or_hanging_program_is_reported_with_its_log(string script, string? fault) =>
        Assert.Equal(fault, FaultOf(script));

    /// <summary>This blocks instead of awaiting, because all tests of this project must run on the same thread.</summary>
    private static string? FaultOf(string script)
    {
        using var program = new ChildProgram(new ProcessStartInfo("sh", ["-c", script]), TimeSpan.FromSeconds(2));
        return program.WaitForFault().GetAwaiter().GetResult();
    }
}
