namespace Gloamcraft.Server;

internal static class RandomChoice
{
    public static T OneOf<T>(this Random random, IReadOnlyList<T> choices) => choices[random.Next(choices.Count)];

    public static T[] Shuffled<T>(this IEnumerable<T> items, Random random)
    {
        T[] shuffled = [.. items];
        random.Shuffle(shuffled);
        return shuffled;
    }

    /// <summary>Chooses a value. The probability of each is its share of the sum of all weights.</summary>
    public static T Weighted<T>(this Random random, params (T Choice, float Weight)[] choices)
    {
        double total = 0;
        T? chosen = default;
        foreach (var (choice, weight) in choices)
        {
            total += weight;
            if (random.NextDouble() * total < weight)
                chosen = choice;
        }
        return total > 0 ? chosen! : throw new ArgumentException("There is nothing to choose from.", nameof(choices));
    }
}
