namespace Gloamcraft.Framework;

public abstract partial class SceneBehaviourProxy
{
    /// <summary>
    /// Helps sorting by placing missing components first, where destroyed ones count as missing. Returns null when both exist.
    /// </summary>
    public static int? CompareForNull(Component? x, Component? y) =>
        (x.Alive(), y.Alive()) switch
        {
            (true, true) => null,
            (false, false) => 0,
            (false, true) => -1,
            (true, false) => 1,
        };

    /// <summary>Finds an active object by name or path.</summary>
    public static SceneObject? Find(string name) => SceneObject.Find(name);

    public static List<T> FindObjectsOfType<T>()
        where T : class =>
        SceneObject.FindComponents<T>();

    public static T CreateRootSceneObject<T>(string name)
        where T : Component =>
        new SceneObject(name).AddComponent<T>();

    /// <summary>Creates a copy below the parent's object, or at the top level of the scene.</summary>
    public static T Instantiate<T>(T original, Component? newParent = null)
        where T : EngineObject =>
        Content.Clone(original, newParent.OrNull()?.Transform);
}
