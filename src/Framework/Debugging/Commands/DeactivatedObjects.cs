/*
 * Keeps a list of the objects it has switched off, so that they can be switched on again by the
 * beginning of their names, in any letter case. Deactivate adds to the list, and both ways of
 * activating take objects off it.
 */
namespace Gloamcraft.Framework;

/// <summary>
/// Deactivates objects whose name begins with a text. It remembers them, because inactive objects can't be found by name.
/// </summary>
public sealed class DeactivatedObjects
{
    private readonly List<SceneObject> objects = [];

    public string Deactivate(string name)
    {
        var matches = SceneObjectCommands.ActiveObjects().FindAll(candidate => Matches(candidate, name));
        matches.ForEach(match => match.OrNull()?.Active = false);
        objects.AddRange(matches);
        return $"Objects deactivated: {matches.Count}";
    }

    public string Activate(string name) => $"Objects activated: {ActivateObjects(name)}";

    /// <summary>
    /// Every name begins with the empty text, so all remembered objects match.
    /// </summary>
    public int ActivateAll() => ActivateObjects("");

    private int ActivateObjects(string name)
    {
        // Destroyed objects must go first, so that they are neither asked for their names nor
        // counted.
        objects.RemoveAll(candidate => !candidate.Alive());
        var matches = objects.FindAll(candidate => Matches(candidate, name));
        objects.RemoveAll(matches.Contains);
        matches.ForEach(match => match.OrNull()?.Active = true);
        return matches.Count;
    }

    private static bool Matches(SceneObject candidate, string name) =>
        candidate.Name.StartsWith(name, StringComparison.OrdinalIgnoreCase);
}
