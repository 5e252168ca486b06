namespace Gloamcraft.Framework;

/// <summary>Finds the first loaded component of a class and remembers it.</summary>
public static class MS<T>
    where T : Component
{
    private static T? instance;

    public static T? I => instance.Alive() ? instance : instance = SceneObject.FindComponent<T>();
}
