namespace Gloamcraft.Game.Tests;

/// <summary>
/// The actions of one area of the player's state in <see cref="DriftTests"/>, which finds all subclasses by reflection.
/// </summary>
internal abstract class DriftArea
{
    public DriftRun Run { get; set; }

    protected Random Random => Run.Random;

    /// <summary>Returns a random element, or null if there is none.</summary>
    protected T? OneOf<T>(IEnumerable<T?> choices) where T : class => Run.OneOf(choices);
}

/// <summary>
/// Marks a method of a <see cref="DriftArea"/> that calls the models like a screen, and returns whether that was possible. Each
/// method must succeed at least once in a run.
/// </summary>
/// <param name="weight">How often the method is tried, relative to others.</param>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class DriftActionAttribute(int weight = 1) : Attribute
{
    public int Weight => weight;
}
