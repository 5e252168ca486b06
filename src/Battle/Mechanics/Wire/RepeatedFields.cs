namespace Gloamcraft.Battle;

/// <summary>
/// Lets an initializer fill a repeated field from a sequence, because the lists of a message cannot be assigned.
/// </summary>
internal static class RepeatedFields
{
    public static void Add<T>(this List<T> field, IEnumerable<T> items) => field.AddRange(items);
}
