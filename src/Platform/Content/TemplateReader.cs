/*
 * Builds the object tree of a template or scene in two passes. Build or BuildScene first creates
 * all objects and components, and notes each component that the file mentions together with its
 * element. SetFields then fills these components, so it must be called after one of the two. An
 * object starts either empty or as a copy of another template, and its inner elements add to,
 * change or remove what the copy brought along. The notes and the reader's root belong to one
 * file, so each file needs its own instance.
 */
using System.Linq;
using System.Xml.Linq;

namespace Gloamcraft.Platform;

/// <summary>
/// Creates a tree of scene objects from a file. All objects and components are created before their fields are set, so that
/// references can be resolved.
/// </summary>
internal sealed class TemplateReader(ContentStore store, string fileName)
{
    /// <summary>
    /// These names are compared with exact case. The list only decides whether an attribute is
    /// reported as unknown.
    /// </summary>
    private static readonly string[] ObjectAttributes = ["name", "active", "layer", "pos", "rot", "scale", "template", "remove"];

    private readonly ElementReader reader = new(store, fileName);
    /// <summary>
    /// Fields are set in the order of this list, which is the order of the elements in the file.
    /// </summary>
    private readonly List<(Component Component, XElement Element)> pending = [];

    /// <summary>Creates the tree without setting fields. This is done by <see cref="SetFields"/>.</summary>
    public SceneObject Build(XElement element, string name)
    {
        var root = Start(element, null, name);
        // The root can be set this late because building only reads plain values. References with
        // "@" are first read in SetFields.
        reader.Root = root.Transform;
        return root;
    }

    /// <summary>Creates a scene's roots as children of an object that stands for the scene.</summary>
    public SceneObject BuildScene(XElement element, string name)
    {
        var scene = new SceneObject(name, template: true);
        reader.Root = scene.Transform;
        foreach (var inner in element.Elements())
        {
            if (IsObject(inner))
                Start(inner, scene, "");
            else
                reader.Report(inner, $"a scene can only contain objects, not '{inner.Name.LocalName}'");
        }
        return scene;
    }

    public void SetFields()
    {
        // "remove" was already evaluated by AddComponent and is no field.
        foreach (var (component, element) in pending)
            reader.SetFields(component, element, "remove");
        reader.Root!.Owner!.RefreshActivity();
        // Components are notified only when the fields of the whole tree are set, so that they can
        // rely on each other. This includes components from a template that the file doesn't
        // mention.
        reader.Root.Visit(static node =>
        {
            foreach (var component in node.Owner!.Components)
                World.Guard(component, static target => target.EngineFieldsSet());
        });
    }

    private static bool IsObject(XElement element) => element.Name.LocalName.Equals("Object", StringComparison.OrdinalIgnoreCase);

    private SceneObject Start(XElement element, SceneObject? parent, string defaultName)
    {
        SceneObject? target = null;
        if (element.Attribute("template") is { } template)
        {
            // The loaded template is shared by all its users, so the changes below are made to a
            // copy.
            if (store.LoadTemplate(template.Value) is { } original)
                target = Cloner.CopyTemplate(original);
            else
                reader.Report(template, $"the template '{template.Value}' does not exist or contains itself");
        }
        // After a missing template an empty object takes its place, so the rest of the element is
        // still read and checked. The default name is only used here; a copy keeps its name unless
        // an attribute changes it.
        target ??= new SceneObject(defaultName, template: true);
        if (parent != null)
        {
            target.Transform.Attach(parent.Transform);
            // Layer 0 counts as not set and is replaced by the parent's layer. The object's own
            // attribute is read afterwards and can still choose 0.
            if (target.Layer == 0)
                ChangeLayer(target, parent.Layer);
        }
        Continue(element, target);
        return target;
    }

    private void Continue(XElement element, SceneObject target)
    {
        // Attributes come first, because new children take over the layer that is set here.
        SetAttributes(element, target);
        // Remembers which components were already matched by an element of this object, so that a
        // second element of the same class doesn't change the same one.
        var continued = new List<Component>();
        foreach (var inner in element.Elements())
        {
            if (IsObject(inner))
                Child(inner, target);
            else
                AddComponent(inner, target, continued);
        }
    }

    private void SetAttributes(XElement element, SceneObject target)
    {
        foreach (var attribute in element.Attributes())
        {
            switch (attribute.Name.LocalName)
            {
                // A name with a slash is a path to a child from a template, and doesn't rename it.
                case "name"
                    when !(target.CameWithTemplate && attribute.Value.Contains('/')):
                    target.Name = attribute.Value; break;
                // Only a valid "false" deactivates the object; invalid text is reported and leaves
                // it active.
                case "active": target.Active = reader.Read(typeof(bool), attribute.Value, attribute) is not false; break;
                case "layer": SetLayer(target, attribute); break;
                // If the value can't be parsed, the condition fails and the default case follows.
                // It stays silent for known names, so the error is reported only once.
                case "pos" when reader.Read(typeof(Vector3), attribute.Value, attribute) is Vector3 position:
                    target.Transform.LocalPosition = position; break;
                case "rot" when reader.Read(typeof(Quaternion), attribute.Value, attribute) is Quaternion rotation:
                    target.Transform.LocalRotation = rotation; break;
                case "scale" when reader.Read(typeof(Vector3), attribute.Value, attribute) is Vector3 scale:
                    target.Transform.LocalScale = scale; break;
                default:
                    if (!ObjectAttributes.Contains(attribute.Name.LocalName))
                        reader.Report(attribute, $"an object has no '{attribute.Name.LocalName}'");
                    break;
            }
        }
    }

    private void SetLayer(SceneObject target, XAttribute attribute)
    {
        // Read has already reported the invalid text.
        if (reader.Read(typeof(int), attribute.Value, attribute) is not int layer)
            return;
        if (layer is >= 0 and < 32)
            ChangeLayer(target, layer);
        else
            reader.Report(attribute, "a layer must be from 0 to 31");
    }

    /// <summary>
    /// Changes the layer of an object and of those children from its template that have the same layer.
    /// </summary>
    private static void ChangeLayer(SceneObject target, int layer)
    {
        // Children are compared with the old layer, so the object's own layer must change last.
        // Going from 0 to 5, a child on layer 0 follows, while a child on layer 3 keeps its layer
        // along with everything below it.
        for (var i = 0; i < target.Transform.ChildCount; i++)
        {
            if (target.Transform.GetChild(i).Owner is { } child && child.Layer == target.Layer)
                ChangeLayer(child, layer);
        }
        target.Layer = layer;
    }

    /// <summary>Changes a child that came from the template, or adds a new one.</summary>
    private void Child(XElement element, SceneObject parent)
    {
        var name = element.Attribute("name")?.Value ?? "";
        // An element without a name, or with its own template, is a new object and never changes
        // an existing one.
        var known = name == "" || element.Attribute("template") != null ? null : TemplateChild(parent, name);
        if (element.Attribute("remove")?.Value == "true")
        {
            if (known == null)
                reader.Report(element, $"there is no object '{name}' to remove");
            else
                EngineObject.DestroyNow(known.Owner);
        }
        else if (known != null)
        {
            // The name may be a path such as "Body/Arm", which reaches deeper children of the
            // template.
            Continue(element, known.Owner!);
        }
        else if (name.Contains('/'))
        {
            // A path can only point to something that a template brought along; it is no valid
            // name for a new object.
            reader.Report(element, $"there is no object '{name}' to continue");
        }
        else
        {
            Start(element, parent, "");
        }
    }

    /// <summary>
    /// Returns a child that came from the template. Children from this file are ignored, because they may have the same name.
    /// </summary>
    private static Transform? TemplateChild(SceneObject parent, string name) =>
        parent.Transform.Find(name) is { } child && child.Owner!.CameWithTemplate ? child : null;

    private void AddComponent(XElement element, SceneObject target, List<Component> continued)
    {
        // A transform is found without a fault, so the second message is used for it.
        if (ContentTypes.Find(element.Name.LocalName, typeof(Component), out var fault) is not { } type
            || type == typeof(Transform))
        {
            reader.Report(element, fault ?? "an object's placement is set by its attributes");
            return;
        }
        // The class must match exactly. If the template has two lights, the first element for that
        // class changes the first light, the second element changes the second, and a third adds a
        // new one.
        var known = target.Components.FirstOrDefault(component =>
            component.GetType() == type && component.CameWithTemplate && !continued.Contains(component));
        if (element.Attribute("remove")?.Value == "true")
        {
            if (known == null)
                reader.Report(element, $"there is no {type.Name} to remove");
            else
                EngineObject.DestroyNow(known);
            return;
        }
        known ??= target.AddAsleep(type);
        continued.Add(known);
        // The fields have to wait, because they may refer to objects that come later in the file.
        pending.Add((known, element));
    }
}
