/*
 * Pairs a value with a success flag, so that a calculation can report failure without an
 * exception.
 */
namespace Gloamcraft.Battle.BehaviourMaths;

/// <summary>A value that may be missing.</summary>
public readonly struct Result<T>(bool successful, T? value)
{
    public bool Successful { get; } = successful;
    public T? Value { get; } = value;

    /// <summary>
    /// A non-nullable value type is never null, so Create(0) for an int is successful.
    /// </summary>
    public static Result<T> Create(T? value) => Create(value, value != null);

    public static Result<T> Create(T? value, bool successCondition) =>
        successCondition ? CreateSuccessful(value) : CreateUnsuccessful();

    public static Result<T> CreateSuccessful(T? value) => new(true, value);

    public static Result<T> CreateUnsuccessful() => new(false, default);
}
