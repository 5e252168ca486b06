namespace Gloamcraft.Framework;

/// <summary>
/// Checks a value with several rules, in the order in which they were added. It stops at the first rule that fails.
/// </summary>
public class Validator<T>
{
    private readonly List<IValidation<T>> validations = [];

    public void AddValidation(IValidation<T> validation) => validations.Add(validation);

    public ValidationResults<T> Validate(T value)
    {
        foreach (var validation in validations)
        {
            if (!validation.IsValid(value))
                return new ValidationResults<T>(validation, false);
        }
        return ValidationResults<T>.Valid;
    }

    public bool IsValid(T value) => Validate(value).IsValid;

    /// <summary>Returns the first validation of exactly this class.</summary>
    public IValidation<T>? GetValidation(Type type) => validations.Find(validation => validation.GetType() == type);

    public bool HasValidation(Type type) => GetValidation(type) != null;
}

public readonly record struct ValidationResults<T>(IValidation<T>? FailedValidation, bool IsValid)
{
    public static readonly ValidationResults<T> Valid = new(null, true);
}

public class ValidationException<T>(string message, Validator<T> validator, IValidation<T> validation) : Exception(message)
{
    public Validator<T> Validator { get; } = validator;

    public IValidation<T> Validation { get; } = validation;
}

/// <summary>Calls a separate callback for each kind of failed validation.</summary>
public class CustomValidator<T>(Validator<T> validator)
{
    private readonly Dictionary<Type, Action<T, IValidation<T>>> validationFailCallbacks = [];

    public CustomValidator<T> On<V>(Action<T, V> callback)
        where V : IValidation<T>
    {
        if (!validator.HasValidation(typeof(V)))
            throw new InvalidOperationException($"Validator does not have Validation of type '{typeof(V).Name}'");
        validationFailCallbacks.Add(typeof(V), (value, validation) => callback(value, (V)validation));
        return this;
    }

    public bool IsValid(T value)
    {
        var results = validator.Validate(value);
        if (results.FailedValidation is { } failed && validationFailCallbacks.TryGetValue(failed.GetType(), out var callback))
            callback(value, failed);
        return results.IsValid;
    }
}
