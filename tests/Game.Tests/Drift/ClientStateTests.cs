namespace Gloamcraft.Game.Tests;

public sealed class ClientStateTests
{
    [Theory]
    [InlineData("a b b", "a b b", null)]
    [InlineData("a b c", "a d c", "Held:  b\nFound: d")]
    [InlineData("a b b", "a b", "Held:  b\nFound: ")]
    [InlineData("a b c", "a c b", "The order differs. Held:  b\nFound in its place: c")]
    public void Comparison_names_changed_repeated_and_moved_lines(string held, string found, string? difference) =>
        Assert.Equal(difference, ClientState.Compare([.. held.Split(' ')], [.. found.Split(' ')]));
}
