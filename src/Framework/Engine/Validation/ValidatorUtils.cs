/*
 * Offers extension methods that build a Validator as a chain and then run it. Each rule method
 * goes through With, which changes the given validator and returns the same instance, so the order
 * of the calls is the order of the checks. A chain can end in ValidateWithException,
 * ValidateWithToast or ToCustomValidator, which differ in how they report the first failed rule.
 */
namespace Gloamcraft.Framework;

public static class StringEmptyUtils
{
    public static Validator<string?> IsNotEmpty(this Validator<string?> validator) => validator.With(new StringEmptyValidation());
}

public static class MaximumCharactersUtil
{
    public static Validator<string?> HaveNoMoreThan(this Validator<string?> validator, int maximumNumberOfCharacters) =>
        validator.With(new MaximumNumberOfCharactersValidation(maximumNumberOfCharacters));
}

public static class MinimumNumberOfCharactersUtil
{
    public static Validator<string?> HaveAtLeast(this Validator<string?> validator, int minimumNumberOfCharacters) =>
        validator.With(new MinimumNumberOfCharactersValidation(minimumNumberOfCharacters));
}

public static class SupportedCharactersValidationUtil
{
    /// <summary>
    /// Put IsNotEmpty or IsNotNull before this one if the value can be null, as the character check
    /// can't handle null.
    /// </summary>
    public static Validator<string?> ContainsOnly(this Validator<string?> validator, HashSet<char> supportedCharacters) =>
        validator.With(new SupportedCharactersValidation(supportedCharacters));
}

public static class NullCheckUtil
{
    /// <summary>
    /// Suited to ValidateWithException. ValidateWithToast asks the failed rule for a player text,
    /// which the null check answers with an exception.
    /// </summary>
    public static Validator<T> IsNotNull<T>(this Validator<T> validator) => validator.With(new NullCheckValidation<T>());

    internal static Validator<T> With<T>(this Validator<T> validator, IValidation<T> validation)
    {
        validator.AddValidation(validation);
        return validator;
    }
}

public static class CustomValidatorUtil
{
    /// <summary>
    /// The result keeps using this validator. Add the rules first, because On throws for a rule
    /// class that the validator does not contain yet.
    /// </summary>
    public static CustomValidator<T> ToCustomValidator<T>(this Validator<T> validator) => new(validator);
}

public static class ValidateWithExceptionUtil
{
    public static void ValidateWithException<T>(this Validator<T> validator, T data, string name)
    {
        // The exception carries the validator and the failed rule, so a handler can tell which
        // rule failed without reading the message.
        if (validator.Validate(data).FailedValidation is { } failed)
            throw new ValidationException<T>(failed.GetExceptionMessage(data, name), validator, failed);
    }
}

public static class ValidateWithToastUtil
{
    /// <summary>Validates the data and shows a message if it is invalid. The name selects the text.</summary>
    public static bool ValidateWithToast<T>(this Validator<T> validator, T data, string name)
    {
        if (validator.Validate(data).FailedValidation is not { } failed)
            return true;
        // The name serves as the suffix of the localization key here, whereas
        // ValidateWithException puts it into the message itself.
        Toaster.Toast(failed.GetLocalizedMessage(data, name));
        return false;
    }
}
