/*
 * Copies object trees in two passes, so that references can point forwards, backwards or into
 * another tree of the same call. CopyObjects first creates the bare objects and components and
 * notes each original with its copy. Then CopyFields fills the components, and Copy looks up each
 * reference in these notes. CopyData needs no first pass, because it starts from a single object.
 * One instance serves one call, since the notes are only valid for that call.
 */
using System.Collections;
using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>
/// Copies objects with the current values of their authored fields. Nested data and lists are copied too. References to objects
/// inside the copied tree refer to their copies, and all other references stay the same.
/// </summary>
internal sealed class Cloner
{
    /// <summary>
    /// Compared by reference, because two equal records are still separate objects and need
    /// separate copies.
    /// </summary>
    private readonly Dictionary<object, object> copies = new(ReferenceEqualityComparer.Instance);
    /// <summary>
    /// The pairs whose fields are filled once all trees exist.
    /// </summary>
    private readonly List<(Component From, Component To)> components = [];

    /// <summary>Creates an inactive copy outside of every scene, which is marked as a part of a template.</summary>
    public static SceneObject CopyTemplate(SceneObject original)
    {
        var copy = CopyTrees([original])[0];
        copy.Transform.Visit(static node =>
        {
            node.Owner!.CameWithTemplate = true;
            foreach (var component in node.Owner.Components)
                component.CameWithTemplate = true;
        });
        return copy;
    }

    /// <summary>Copies several trees that may refer to each other. The copies are inactive and outside of every scene.</summary>
    public static SceneObject[] CopyTrees(IReadOnlyList<SceneObject> originals)
    {
        var cloner = new Cloner();
        // ToArray is needed here: a lazy query would leave the list of components empty when the
        // next loop runs.
        var roots = originals.Select(original => cloner.CopyObjects(original, null)).ToArray();
        foreach (var (from, to) in cloner.components)
        {
            to.EngineEnabled = from.EngineEnabled;
            cloner.CopyFields(from, to);
        }
        // A separate loop, so that a component that looks at another copied one finds its fields
        // already set.
        foreach (var (_, to) in cloner.components)
            World.Guard(to, static component => component.EngineFieldsSet());
        return roots;
    }

    /// <summary>Copies a data asset or a record.</summary>
    public static object CopyData(object original)
    {
        var authoring = Authoring.Of(original.GetType());
        var copy = authoring.CreateBare();
        var cloner = new Cloner();
        // Noted before the fields are copied, so that a reference of the object to itself leads to
        // the copy.
        cloner.copies[original] = copy;
        cloner.CopyFields(original, copy);
        if (original is EngineObject from && copy is EngineObject to)
        {
            to.Name = from.Name;
            to.EngineFieldsSet();
        }
        return copy;
    }

    private SceneObject CopyObjects(SceneObject original, Transform? parent)
    {
        var copy = new SceneObject(original.Name, template: true) { Layer = original.Layer };
        copies[original] = copy;
        copies[original.Transform] = copy.Transform;
        var place = original.Transform;
        copy.Transform.SetLocal(place.LocalPosition, place.LocalRotation, place.LocalScale);
        if (parent != null)
            copy.Transform.Attach(parent);
        foreach (var component in original.Components)
        {
            // Skipped components get no entry in the notes, so a reference to one of them keeps
            // pointing to the original.
            if (component.IsMarked || component.IsDestroyed)
                continue;
            var twin = copy.AddAsleep(component.GetType());
            copies[component] = twin;
            components.Add((component, twin));
        }
        for (var i = 0; i < place.ChildCount; i++)
        {
            var child = place.GetChild(i).Owner!;
            if (!child.IsMarked)
                CopyObjects(child, copy.Transform);
        }
        copy.Active = original.Active;
        // Only the root does this, when all its descendants are attached and have their own active
        // flag.
        if (parent == null)
            copy.RefreshActivity();
        return copy;
    }

    /// <summary>
    /// Both arguments may be the same object, as for structures. Fields with plain values are
    /// assigned directly, the others go through Copy.
    /// </summary>
    private void CopyFields(object from, object to)
    {
        foreach (var field in Authoring.Of(from.GetType()).Fields)
        {
            var value = field.Info.GetValue(from);
            field.Info.SetValue(to, field.IsPlainValue ? value : Copy(value));
        }
    }

    private object? Copy(object? value)
    {
        switch (value)
        {
            case null:
                return null;
            case EngineObject:
                // Engine objects are never copied here: the reference moves to a copy from the
                // first pass or stays as it is.
                return copies.GetValueOrDefault(value, value);
            case Delegate handler:
                // A handler whose target was copied is bound to the copy, so that the copy doesn't
                // call into the original. Without a target there is nothing to bind.
                return handler.Target != null && copies.TryGetValue(handler.Target, out var target)
                    ? Delegate.CreateDelegate(handler.GetType(), target, handler.Method)
                    : handler;
        }
        var type = value.GetType();
        // Two fields that share a list also share its copy. Boxed structures are left out, because
        // each read creates a new box.
        if (!type.IsValueType && copies.TryGetValue(value, out var known))
            return known;
        // Loaded resources are shared between original and copy.
        if (Authoring.IsPlainValue(type) || ContentStore.IsResource(value))
            return value;
        if (value is IDictionary map)
            return CopyMap(map);
        if (Collections.ItemType(type) != null)
        {
            var items = new List<object?>();
            foreach (var item in (IEnumerable)value)
                items.Add(Copy(item));
            return copies[value] = Collections.Make(type, items);
        }
        // What can't be created from its fields is shared instead of copied.
        if (!Authoring.IsPlainData(type) || !Authoring.Of(type).CanCreate)
            return value;
        return type.IsValueType ? CopyStructure(value) : CopyObject(value, type);
    }

    private object CopyObject(object value, Type type)
    {
        var copy = Authoring.Of(type).CreateBare();
        // This must come before the fields: if A refers to B and B back to A, the second visit to
        // A finds its copy and the recursion ends.
        copies[value] = copy;
        CopyFields(value, copy);
        return copy;
    }

    private object CopyStructure(object value)
    {
        // The struct can be changed in place, because it was boxed when the field was read.
        CopyFields(value, value);
        return value;
    }

    private object CopyMap(IDictionary map)
    {
        var copy = (IDictionary)Activator.CreateInstance(map.GetType(), nonPublic: true)!;
        // Noted before the entries, so that a value that refers back to the map gets the copy.
        copies[map] = copy;
        foreach (DictionaryEntry entry in map)
            copy.Add(Copy(entry.Key)!, Copy(entry.Value));
        return copy;
    }
}
