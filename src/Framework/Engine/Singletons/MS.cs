namespace Gloamcraft.Framework;

/// <summary>The first loaded component of a class, looked up once.</summary>
public static class MS<T>
    where T : Component
{
    private static T? instance;

    public static T? I => instance.Alive() ? instance : instance = SceneObject.FindComponent<T>();
}
