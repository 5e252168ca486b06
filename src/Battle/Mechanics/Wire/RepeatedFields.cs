namespace Gloamcraft.Battle;

/// <summary>A message's lists cannot be assigned. With this an initializer fills one from a sequence.</summary>
internal static class RepeatedFields
{
    public static void Add<T>(this List<T> field, IEnumerable<T> items) => field.AddRange(items);
}
