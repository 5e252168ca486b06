namespace Gloamcraft.Base;

public static class ArrayExtensions
{
    public static T[] Concat<T>(this T[] a, T[] b)
    {
        ArgumentNullException.ThrowIfNull(a);
        ArgumentNullException.ThrowIfNull(b);
        return [.. a, .. b];
    }

    /// <summary>Returns the elements from the first index up to, but not including, the second.</summary>
    public static T[] Slice<T>(this T[] source, int indexFrom, int indexTo)
    {
        if (indexTo < indexFrom)
            throw new ArgumentOutOfRangeException(nameof(indexFrom), "indexFrom is bigger than indexTo");
        if (indexFrom < 0)
            throw new ArgumentOutOfRangeException(nameof(indexFrom), "indexFrom is less than zero");
        if (indexTo > source.Length)
            throw new ArgumentOutOfRangeException(nameof(indexTo), "indexTo is bigger than the length of the given array");
        return source[indexFrom..indexTo];
    }

    public static bool EqualsArray<T>(this T[] self, T[]? other)
    {
        if (other == null || self.Length != other.Length)
            return false;
        for (var i = 0; i < self.Length; i++)
        {
            if (!self[i]!.Equals(other[i]))
                return false;
        }
        return true;
    }

    public static string PrettyPrint<T>(this T[] array) => string.Join(", ", array);

    /// <summary>Calls the action for all indices. The first index changes fastest.</summary>
    public static void ForEach<T>(this T[,] matrix, Action<int, int> action)
    {
        for (var j = 0; j < matrix.GetLength(1); j++)
        {
            for (var i = 0; i < matrix.GetLength(0); i++)
                action(i, j);
        }
    }

    public static void InitializeAll<T>(this T[,] matrix, Func<int, int, T> initializer) =>
        matrix.ForEach((i, j) => matrix[i, j] = initializer(i, j));
}
