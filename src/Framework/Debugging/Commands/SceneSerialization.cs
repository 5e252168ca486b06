/*
 * Builds a JSON tree of the current scene and writes it in one go. Serialize picks the objects
 * without a parent, and the first Describe descends from each of them through its children. The
 * second Describe turns one component into a flat set of member names and texts, using the
 * reflection helpers of SceneObjectCommands.
 */
using System.IO;
using System.Linq;
using System.Reflection;
using System.Text.Json.Nodes;

namespace Gloamcraft.Framework;

/// <summary>Writes all live objects and the values of their components into a file, for tools that control the game.</summary>
public static class SceneSerialization
{
    public const string FileName = "scene.json";

    [ExecutableCommand(ClassPrefix = true)]
    public static void Serialize()
    {
        // Objects with a parent are left out here because Describe reaches them through that
        // parent; otherwise they would appear twice.
        var roots = SceneObjectCommands.ActiveObjects().Where(found => found.Transform.Parent is null);
        var scene =
            new JsonObject { ["Name"] = Scenes.Current.Name, ["RootObjects"] = new JsonArray([.. roots.Select(Describe)]) };
        // The relative name resolves against the working directory, and an existing file is
        // overwritten.
        File.WriteAllText(FileName, scene.ToJsonString());
    }

    private static JsonObject Describe(SceneObject subject) => new()
    {
        ["Name"] = subject.Name,
        ["Components"] = new JsonArray([.. subject.GetComponents<Component>().Select(Describe)]),
        ["Children"] = new JsonArray(
            [.. Enumerable.Range(0, subject.Transform.ChildCount).Select(i =>
                Describe(subject.Transform.GetChild(i).SceneObject))]),
        ["Properties"] = new JsonObject { ["name"] = subject.Name, ["instanceId"] = $"{subject.InstanceId}" },
    };

    private static JsonObject Describe(Component component)
    {
        var type = component.GetType();
        var values = new JsonObject();
        // Fields are taken whether public or not, while the properties below need a public getter
        // or setter to be found and a public setter to pass.
        foreach (var field in type.GetFields(SceneObjectCommands.InstanceMembers))
            values[field.Name] = TextOf(field.GetValue(component));
        foreach (var property in type.GetProperties(BindingFlags.Instance | BindingFlags.Public))
        {
            // A property without a setter fails this pattern too, so computed values stay out of
            // the file.
            if (property is { CanRead: true, SetMethod.IsPublic: true } && SceneObjectCommands.IsPlain(property))
                Transfer(component, property, values);
        }
        // Assigning through the indexer replaces an entry of the same name, so these two win over
        // a member called componentType or instanceId.
        values["componentType"] = type.Name;
        values["instanceId"] = $"{component.InstanceId}";
        return new JsonObject { ["Properties"] = values };
    }

    private static void Transfer(Component component, PropertyInfo property, JsonObject values)
    {
        try
        {
            values[property.Name] = TextOf(property.GetValue(component));
        }
        catch (Exception error)
        {
            // Reflection wraps a getter's exception in another one, so the base exception holds
            // the useful message. The property is then missing from the output and the loop goes
            // on.
            EngineLog.Error(
                $"Error getting {property.Name} from {component.GetType().Name} - {error.GetBaseException().Message}");
        }
    }

    private static string TextOf(object? value) => value?.ToString() ?? "NULL";
}
