/*
 * Turns names typed in a command into types and scene objects, then creates, moves, removes or
 * prints them. ObjectNamed and TypeNamed do the lookups and throw a CommandException when nothing
 * is found, so most commands contain only the successful case. The dump commands read members by
 * reflection and collect the text in one StringBuilder that is passed from DumpObject to
 * DumpObject. SceneSerialization shares InstanceMembers, IsPlain and ActiveObjects, so a change to
 * these also alters the file it writes.
 */
using System.Linq;
using System.Reflection;
using System.Text;

namespace Gloamcraft.Framework;

/// <summary>Commands that inspect and change objects by name.</summary>
public static class SceneObjectCommands
{
    /// <summary>
    /// Reflection with these flags finds inherited members too, except those that a base class
    /// declares private.
    /// </summary>
    internal const BindingFlags InstanceMembers = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    [ExecutableCommand, CommandSuggestion(0, typeof(ListAllTypes))]
    public static string RemoveClassFromScene(string className)
    {
        if (ListAllTypes.Find(className) is not { } type)
            return $"The class {className} not found in any assembly";
        // This must come before the search: a type such as object isn't a component, yet every
        // component is an instance of it and would be destroyed.
        RequireComponent(type);
        // IsInstanceOfType also matches subclasses, so naming a base class removes the components
        // derived from it.
        SceneObject.FindComponents<Component>().FindAll(type.IsInstanceOfType).ForEach(EngineObject.Destroy);
        return "";
    }

    [ExecutableCommand]
    public static string CreateSceneObject(string sceneObjectName) => new SceneObject(sceneObjectName).Name;

    [ExecutableCommand, CommandSuggestion(1, typeof(ListAllTypes))]
    public static void AddComponent(string sceneObjectName, string component) =>
        ObjectNamed(sceneObjectName).AddComponent(RequireComponent(TypeNamed(component)));

    [ExecutableCommand, CommandSuggestion(0, typeof(ListAllSceneObjects))]
    public static void MoveSceneObject(string sceneObjectName, float x, float y, float z) =>
        ObjectNamed(sceneObjectName).Transform.Position = new Vector3(x, y, z);

    [ExecutableCommand, CommandSuggestion(0, typeof(ListAllTypes))]
    public static string DumpFields(string typeName) =>
        string.Concat(FieldsAndProperties(TypeNamed(typeName)).Select(member => member.Name + Environment.NewLine));

    [ExecutableCommand, CommandSuggestion(0, typeof(ListAllSceneObjects))]
    public static string DumpSceneObject(string sceneObjectName)
    {
        var found = ObjectNamed(sceneObjectName);
        var text = new StringBuilder().Append('=', 29).AppendLine().AppendLine(found.Name);
        // The object itself comes first, then each component under its own heading.
        DumpObject(found, text);
        found.GetComponents<Component>().ForEach(component => DumpObject(component, text));
        return text.ToString();
    }

    /// <summary>Appends each field and property on its own line.</summary>
    public static void DumpObject(object subject, StringBuilder text)
    {
        text.Append('-', 14).AppendLine().AppendLine(subject.GetType().Name);
        foreach (var member in FieldsAndProperties(subject.GetType()))
        {
            // Only properties are filtered, because fields have neither index parameters nor an
            // obsolete getter to run.
            if (member is not PropertyInfo property || IsPlain(property))
                text.AppendLine(member.Name + ValueText(subject, member));
        }
        // A renderer's material is a separate object, so it gets its own block after the
        // renderer's members.
        if (subject is Renderer { SharedMaterial: { } material })
            DumpObject(material, text);
    }

    public static string LogObject(object subject)
    {
        var text = new StringBuilder();
        DumpObject(subject, text);
        return text.ToString();
    }

    /// <summary>
    /// An indexer can't be read without arguments, so it is left out along with obsolete
    /// properties.
    /// </summary>
    internal static bool IsPlain(PropertyInfo property) =>
        property.GetIndexParameters().Length == 0 && !property.IsDefined(typeof(ObsoleteAttribute));

    internal static List<SceneObject> ActiveObjects() =>
        SceneObject.FindComponents<Transform>().ConvertAll(place => place.SceneObject);

    /// <summary>
    /// Reading a property runs its getter, which may throw. Catching that here costs one line of
    /// the dump instead of the rest of it. A null value leaves nothing after the colon.
    /// </summary>
    private static string ValueText(object subject, MemberInfo member)
    {
        try
        {
            return $": {(member is FieldInfo field ? field.GetValue(subject) : ((PropertyInfo)member).GetValue(subject))}";
        }
        catch (Exception)
        {
            return " [failed to read value]";
        }
    }

    private static MemberInfo[] FieldsAndProperties(Type type) =>
        [.. type.GetFields(InstanceMembers), .. type.GetProperties(InstanceMembers)];

    private static SceneObject ObjectNamed(string name) =>
        SceneObject.Find(name) ?? throw new CommandException($"Game object by the name {name} not found.");

    private static Type TypeNamed(string name) =>
        ListAllTypes.Find(name) ?? throw new CommandException($"Type {name} not found.");

    private static Type RequireComponent(Type type) =>
        type.IsAssignableTo(typeof(Component)) ? type : throw new CommandException($"{type.Name} is no component.");
}

public static class ListAllSceneObjects
{
    public static List<string> GetSuggestions() =>
        SceneObjectCommands.ActiveObjects().ConvertAll(found => PathOf(found.Transform));

    /// <summary>
    /// Climbs to the root and builds the path on the way back: Lamp inside Room gives "/Room/Lamp",
    /// since the missing parent of Room yields an empty text.
    /// </summary>
    private static string PathOf(Transform? place) => place is null ? "" : $"{PathOf(place.Parent)}/{place.Name}";
}
