namespace Gloamcraft.Platform;

/// <summary>A named thing in a scene: a transform, components in order, an active flag, a layer.</summary>
public sealed partial class SceneObject : EngineObject
{
    /// <summary>A new root object of the current scene, active.</summary>
    [Shell]
    public SceneObject(string name = "")
    {
        Name = name;
        Transform = new Transform { owner = this };
    }

    public Transform Transform { get; }

    /// <summary>0 to 31; cameras choose by it.</summary>
    public int Layer { get; set; }

    /// <summary>The object's own flag.</summary>
    public bool Active { get; set; } = true;

    /// <summary>The object and all above it are active.</summary>
    [Shell] public bool ActiveInHierarchy => Active;

    /// <summary>Part of a template: never wakes, but can be read, called and copied.</summary>
    [Shell] public bool IsTemplate => false;

    [Shell] public Scene? Scene => null;

    /// <summary>By name, or by a path like "/Root/Panel". Sees active objects only.</summary>
    [Shell] public static SceneObject? Find(string nameOrPath) => null;

    /// <summary>The oldest component of the type on an active object.</summary>
    [Shell] public static T? FindComponent<T>() where T : class => null;

    /// <summary>All components of the type on active objects, oldest first.</summary>
    [Shell] public static List<T> FindComponents<T>() where T : class => [];

    [Shell] public T AddComponent<T>() where T : Component => (T)AddComponent(typeof(T));

    [Shell] public Component AddComponent(Type type) => (Component)Activator.CreateInstance(type)!;

    [Shell] public T? GetComponent<T>() where T : class => null;

    [Shell] public Component? GetComponent(Type type) => null;

    [Shell] public List<T> GetComponents<T>() where T : class => [];

    /// <summary>Replaces the content of the list.</summary>
    [Shell] public void GetComponents<T>(List<T> result) where T : class { }

    /// <summary>On this object or the nearest above it.</summary>
    [Shell] public T? GetComponentInParents<T>(bool includeInactive = false) where T : class => null;

    [Shell] public void GetComponentsInParents<T>(List<T> result, bool includeInactive = false) where T : class { }

    /// <summary>On this object or the first below it, depth first.</summary>
    [Shell] public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class => null;

    [Shell] public List<T> GetComponentsInChildren<T>(bool includeInactive = false) where T : class => [];

    [Shell] public void GetComponentsInChildren<T>(List<T> result, bool includeInactive = false) where T : class { }

    /// <summary>The same searches for a type known at run time only.</summary>
    [Shell] public void GetComponents(Type type, List<Component> result) { }

    [Shell] public void GetComponentsInChildren(Type type, List<Component> result, bool includeInactive = false) { }
}
