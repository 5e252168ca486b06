/*
 * Tells which element type a collection type has and builds such a collection from finished items.
 * Make relies on ItemType, so it must only be called for types where that doesn't return null.
 */
using System.Collections;
using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>Creates and fills lists, arrays, sets and dictionaries for authored fields.</summary>
internal static class Collections
{
    /// <summary>Returns the type of the elements, or null when the type isn't a supported collection.</summary>
    public static Type? ItemType(Type type)
    {
        if (type == typeof(string))
            return null;
        if (type.IsArray)
            return type.GetElementType();
        // Abstract classes can't be created. Interfaces also count as abstract in reflection, but
        // Make uses a list for them.
        if (!typeof(IEnumerable).IsAssignableFrom(type) || (type.IsAbstract && !type.IsInterface))
            return null;
        // IReadOnlyList<int> gives int, while IDictionary<string, int> has two arguments and gives
        // null.
        if (type.IsGenericType && type.IsInterface)
            return type.GetGenericArguments() is [var only] ? only : null;
        return Interface(type)?.GetGenericArguments()[0];
    }

    public static object Make(Type type, List<object?> items)
    {
        var itemType = ItemType(type)!;
        if (type.IsArray)
        {
            var array = Array.CreateInstance(itemType, items.Count);
            for (var i = 0; i < items.Count; i++)
                array.SetValue(items[i], i);
            return array;
        }
        var made = type.IsInterface
            ? Activator.CreateInstance(typeof(List<>).MakeGenericType(itemType))!
            : Activator.CreateInstance(type, nonPublic: true)!;
        if (made is IList list)
        {
            foreach (var item in items)
                list.Add(item);
            return made;
        }
        // Reached by sets, for example. The method is taken from the interface, so it is found
        // even if the class implements it explicitly.
        var add = Interface(type)!.GetMethod("Add")!;
        foreach (var item in items)
            add.Invoke(made, [item]);
        return made;
    }

    /// <summary>
    /// For Dictionary&lt;string, int&gt; this is the collection of KeyValuePair&lt;string, int&gt;,
    /// so its items are pairs.
    /// </summary>
    private static Type? Interface(Type type) =>
        type.GetInterfaces().FirstOrDefault(face =>
            face.IsGenericType && face.GetGenericTypeDefinition() == typeof(ICollection<>));
}
