/*
 * Tests validators that are built as a chain of rules and report the first one that a text
 * violates. The shared validator Name is used directly for the messages, and through
 * ToCustomValidator for callbacks that belong to a single rule.
 */
namespace Gloamcraft.Framework.Tests;

public class ValidationTests
{
    /// <summary>
    /// The order of the calls decides the message: three spaces also contain illegal characters,
    /// but the check for blank text comes first.
    /// </summary>
    private static readonly Validator<string?> Name =
        new Validator<string?>().IsNotEmpty().HaveNoMoreThan(16).HaveAtLeast(2).ContainsOnly([.. "abcdefghijklmnopqrstuvwxyz"]);

    [Theory]
    [InlineData("abcdefghijklmnop", null)]
    [InlineData("   ", "'N' cannot be null nor white space.")]
    [InlineData("abcdefghijklmnopq", "'N' must not have more than 16 character(s).")]
    [InlineData("a", "'N' must have at least 2 character(s).")]
    [InlineData("ab1b1?", "N contains illegal characters: '1', '?'")]
    public void First_violated_rule_is_reported(string text, string? message)
    {
        Assert.Equal(message == null, Name.IsValid(text));
        if (message != null)
        {
            Assert.Equal(
                message, Assert.Throws<ValidationException<string?>>(() => Name.ValidateWithException(text, "N")).Message);
        }
    }

    [Fact]
    public void Custom_validator_calls_the_callback_of_the_violated_rule()
    {
        var failed = "";
        var custom = Name.ToCustomValidator()
            .On<MaximumNumberOfCharactersValidation>((value, rule) => failed = value![..2] + rule.MaximumNumberOfCharacters);
        // A blank text already fails at an earlier rule, so the callback for the maximum length is
        // not called.
        Assert.False(custom.IsValid(" "));
        Assert.Equal("", failed);
        // 17 characters are one too many; the callback joins the first two with the limit of its
        // rule, which gives "xx16".
        Assert.False(custom.IsValid(new string('x', 17)));
        Assert.Equal("xx16", failed);
        // Registration itself throws for this rule type, before any text is checked.
        Assert.Throws<InvalidOperationException>(() => custom.On<NullCheckValidation<string?>>((_, _) => { }));
    }
}
