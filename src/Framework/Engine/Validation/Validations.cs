/*
 * Defines rules that check one value and describe a failure, either for developers or for the
 * player. Validator calls IsValid on each rule and hands back the one that failed; the caller then
 * asks that rule for a message. The message methods do not check the value again. Player texts
 * come from NLocalization under a key built from the class name of the rule, so renaming a rule
 * class changes its keys.
 */
using System.Linq;

namespace Gloamcraft.Framework;

public interface IValidation<T>
{
    bool IsValid(T value);

    /// <summary>Returns a message for developers that contains the name of the checked value.</summary>
    string GetExceptionMessage(T value, string name);

    /// <summary>Returns a message for the player.</summary>
    string GetLocalizedMessage(T value, string? localizationSuffix);
}

public abstract class Validation<T> : IValidation<T>
{
    public abstract bool IsValid(T value);

    public abstract string GetExceptionMessage(T value, string name);

    public virtual string GetLocalizedMessage(T value, string? localizationSuffix) => GetLocalization(localizationSuffix);

    /// <summary>Returns the text for this rule and suffix, or the text of the rule when there is none.</summary>
    protected string GetLocalization(string? localizationKeySuffix)
    {
        // The runtime class gives the key. MinimumNumberOfCharactersValidation with the suffix
        // "Nick" looks up "MinimumNumberOfCharactersValidation_Nick" first, then
        // "MinimumNumberOfCharactersValidation".
        var name = GetType().Name;
        var text = NLocalization.Get(name + "_" + localizationKeySuffix);
        return string.IsNullOrWhiteSpace(text) ? NLocalization.Get(name) : text;
    }

    protected string GetLocalization(string? localizationKeySuffix, int number)
    {
        var text = GetLocalization(localizationKeySuffix);
        // Puts the number in place of {0}: "At most {0} characters" with 12 gives "At most 12
        // characters". A missing text gives an empty string, as string.Format does not accept
        // null.
        return string.IsNullOrWhiteSpace(text) ? "" : string.Format(text, number);
    }
}

public class MaximumNumberOfCharactersValidation(int maximumNumberOfCharacters) : Validation<string?>
{
    public int MaximumNumberOfCharacters { get; } = maximumNumberOfCharacters;

    /// <summary>
    /// The limit itself is allowed: with 3, "abc" passes and "abcd" fails. Null fails as well.
    /// Length counts UTF-16 units, so an emoji may count as two or more.
    /// </summary>
    public override bool IsValid(string? value) => value != null && value.Length <= MaximumNumberOfCharacters;

    public override string GetExceptionMessage(string? value, string name) =>
        $"'{name}' must not have more than {MaximumNumberOfCharacters} character(s).";

    public override string GetLocalizedMessage(string? value, string? localizationSuffix) =>
        GetLocalization(localizationSuffix, MaximumNumberOfCharacters);
}

public class MinimumNumberOfCharactersValidation(int minimumNumberOfCharacters) : Validation<string?>
{
    public int MinimumNumberOfCharacters { get; } = minimumNumberOfCharacters;

    /// <summary>
    /// Null fails even when the minimum is 0, while an empty string then passes.
    /// </summary>
    public override bool IsValid(string? value) => value != null && value.Length >= MinimumNumberOfCharacters;

    public override string GetExceptionMessage(string? value, string name) =>
        $"'{name}' must have at least {MinimumNumberOfCharacters} character(s).";

    public override string GetLocalizedMessage(string? value, string? localizationSuffix) =>
        GetLocalization(localizationSuffix, MinimumNumberOfCharacters);
}

public class StringEmptyValidation : Validation<string?>
{
    /// <summary>
    /// Text made only of spaces fails here, although it can satisfy a minimum length.
    /// </summary>
    public override bool IsValid(string? value) => !string.IsNullOrWhiteSpace(value);

    public override string GetExceptionMessage(string? value, string name) => $"'{name}' cannot be null nor white space.";
}

/// <summary>The set is not copied, so later changes to it take effect.</summary>
public class SupportedCharactersValidation(HashSet<char> supportedCharacters) : Validation<string?>
{
    /// <summary>
    /// The value must not be null, since All throws on null. A rule that rejects null has to be
    /// added earlier, because Validator stops at the first failure. An empty string passes.
    /// </summary>
    public override bool IsValid(string? value) => value!.All(supportedCharacters.Contains);

    public override string GetExceptionMessage(string? value, string name)
    {
        // Lists each illegal character once, in order of first appearance. If only a and b are
        // supported, "axbyx" gives 'x', 'y'.
        var offending = string.Join(", ", value!.Where(c => !supportedCharacters.Contains(c)).Distinct().Select(c => $"'{c}'"));
        return offending == "" ? "" : name + " contains illegal characters: " + offending;
    }
}

public class NullCheckValidation<T> : Validation<T>
{
    /// <summary>
    /// For a value type that is not nullable this is true for every value, so an int of 0 passes.
    /// </summary>
    public override bool IsValid(T value) => value != null;

    public override string GetExceptionMessage(T value, string name) => $"'{name}' cannot be null";

    /// <summary>This validation has no text for players.</summary>
    public override string GetLocalizedMessage(T value, string? localizationSuffix) => throw new NotImplementedException();
}
