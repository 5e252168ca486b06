namespace Gloamcraft.Game.Tests;

/// <summary>
/// One area of the player's state in <see cref="DriftTests"/>, which finds every subclass by itself: what a player can do there.
/// </summary>
internal abstract class DriftArea
{
    public DriftRun Run { get; set; }

    protected Random Random => Run.Random;

    /// <summary>Null when there is none.</summary>
    protected T? OneOf<T>(IEnumerable<T?> choices) where T : class => Run.OneOf(choices);
}

/// <summary>
/// A method of a <see cref="DriftArea"/> that acts through the models as a screen would, and returns whether it could. Each
/// must come about at least once in a run.
/// </summary>
/// <param name="weight">How often it is tried, against the others.</param>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class DriftActionAttribute(int weight = 1) : Attribute
{
    public int Weight => weight;
}
