namespace Gloamcraft.Base;

public static partial class ListExtensions
{
    /// <summary>Returns a random element, all with the same probability. An empty list uses no random number.</summary>
    public static T? GetRandom<T>(this IList<T> list) =>
        list.Count == 0 ? default : list[RandomUtil.GetRandomInt(0, list.Count - 1)];

    public static void Shuffle<T>(this IList<T> list)
    {
        for (var i = 0; i < list.Count; i++)
            list.Swap(i, RandomUtil.GetRandomInt(i, list.Count - 1));
    }

    /// <summary>The probability of each element is its weight divided by the sum of all weights.</summary>
    public static T? PickRandomFromWeightedList<T>(this IEnumerable<T> list, Func<T, int> weight)
    {
        var random = new Random(Guid.NewGuid().GetHashCode());
        var total = 0;
        T? choice = default;
        foreach (var element in list)
        {
            var before = total;
            total += weight(element);
            if (random.Next(total) >= before)
                choice = element;
        }

        return choice;
    }
}
