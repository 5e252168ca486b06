using System.Linq;

namespace Gloamcraft.Battle;

/// <summary>Factory methods with which a tree describes its nodes.</summary>
public abstract partial class BehaviourTree<T>
{
    protected static N Behaviour<N>() where N : Behaviour<T>, new() => new();

    protected static Behaviour<T> Fail(Behaviour<T> behaviour) => new Failer<T>(behaviour);

    protected static Behaviour<T> Fail<N>() where N : Behaviour<T>, new() => Fail(new N());

    protected static Behaviour<T> Invert(Behaviour<T> behaviour) => new Inverter<T>(behaviour);

    protected static Behaviour<T> Invert<N>() where N : Behaviour<T>, new() => Invert(new N());

    protected static Behaviour<T> Succeed(Behaviour<T> behaviour) => new Succeeder<T>(behaviour);

    protected static Behaviour<T> Succeed<N>() where N : Behaviour<T>, new() => Succeed(new N());

    protected static Behaviour<T> ForceStatus(Behaviour<T> behaviour, Status status) =>
        new ForceStatusDecorator<T>(behaviour, status);

    protected static Behaviour<T> ForceStatus<N>(Status status) where N : Behaviour<T>, new() => ForceStatus(new N(), status);

    protected static Behaviour<T> Limit(object behaviour, int numberOfCalls) => new Limiter<T>(behaviour, numberOfCalls);

    protected static Behaviour<T> Limit<N>(int numberOfCalls) where N : Behaviour<T>, new() => Limit(new N(), numberOfCalls);

    protected static Behaviour<T> Repeat(Behaviour<T> behaviour, int numberOfRepetitions) =>
        new Repeater<T>(behaviour, numberOfRepetitions);

    protected static Behaviour<T> Repeat<N>(int numberOfRepetitions) where N : Behaviour<T>, new() =>
        Repeat(new N(), numberOfRepetitions);

    protected static Behaviour<T> LimitNumberOfAttempts(Behaviour<T> behaviour, int numberOfAttempts) =>
        new LimitedNumberOfAttemptsDecorator<T>(behaviour, numberOfAttempts);

    protected static Behaviour<T> LimitNumberOfAttempts<N>(int numberOfAttempts) where N : Behaviour<T>, new() =>
        LimitNumberOfAttempts(new N(), numberOfAttempts);

    protected static Behaviour<T> LimitNumberOfSuccessfullAttempts(Behaviour<T> behaviour, int numberOfAttempts) =>
        new LimitedNumberOfSuccessfullAttemptsDecorator<T>(behaviour, numberOfAttempts);

    protected static Behaviour<T> LimitNumberOfSuccessfullAttempts<N>(int numberOfAttempts) where N : Behaviour<T>, new() =>
        LimitNumberOfSuccessfullAttempts(new N(), numberOfAttempts);

    protected static Behaviour<T> LimitExecutionTime(Behaviour<T> behaviour, float timeInSeconds) =>
        new LimitedExecutionTimeDecorator<T>(behaviour, timeInSeconds);

    protected static Behaviour<T> LimitExecutionTime<N>(float timeInSeconds) where N : Behaviour<T>, new() =>
        LimitExecutionTime(new N(), timeInSeconds);

    protected static int Condition(Predicate<T> condition) => AddCondition(condition);

    protected static int Execute(Action<T> action) => AddInsantAction(action);

    protected static Behaviour<T> SimpleSelector(params object[] children) => new SimpleSelector<T>(children);

    protected static Behaviour<T> Sequence(params object[] children) => new Sequence<T>(children);

    protected static Behaviour<T> PrioritySelector(params object[] children) => new PrioritySelector<T>(children);

    protected static ProbabilitySelectorBlueprintContainer<T> ProbabilitySelector(params Behaviour<T>[] behaviours) =>
        new(behaviours);
}

/// <summary>Children of a probability selector whose weights are still to be set.</summary>
public class ProbabilitySelectorBlueprintContainer<T>
{
    private readonly Behaviour<T>[] behaviours;

    public ProbabilitySelectorBlueprintContainer(Behaviour<T>[] behaviours)
    {
        ArgumentNullException.ThrowIfNull(behaviours, "Behaviours");
        this.behaviours = behaviours;
    }

    public Behaviour<T> WithProbabilities(NFloat[] probabilities, RandomnessProvider randomnessProvider)
    {
        ArgumentNullException.ThrowIfNull(probabilities);
        if (probabilities.Length != behaviours.Length)
            throw new ArgumentException("the length of the probabilities must be the same as the length of the behaviours.");
        return new ProbabilitySelector<T>(behaviours.Zip(probabilities, KeyValuePair.Create), randomnessProvider);
    }
}
