namespace Gloamcraft.Framework;

/// <summary>
/// A component of which there is one, on its own object under the shared root. It is made on the first read; the injection
/// mapper may name another class for it.
/// </summary>
public abstract class GenericSceneSingleton<T> : GenericSceneSingletonBase
    where T : GenericSceneSingleton<T>
{
    private static T? instance;

    // The component that woke first and ran Init.
    private static GenericSceneSingleton<T>? initialized;

    public static string SceneObjectName { get; } = typeof(T).FullName!;

    public static string HierarchyPath { get; } = "/" + ParentSceneObjectName + "/" + SceneObjectName;

    public static T Instance => instance.Alive() ? instance : instance = FindOrCreate();

    /// <summary>The instance, if anybody has read it yet.</summary>
    public static T? PeekInstance => instance.OrNull();

    public static void Initialize() => _ = Instance;

    protected override void EngineAwake()
    {
        base.EngineAwake();
        if (SceneObject.Name != SceneObjectName)
            SceneObject.Name = SceneObjectName;
        var parent = ParentSceneObject.Transform;
        if (Transform.Parent != parent)
            Transform.Parent = parent;
        if (initialized != null)
        {
            Destroy(SceneObject);
            return;
        }
        Init();
        initialized = this;
    }

    /// <summary>Runs once, when the singleton has woken.</summary>
    protected virtual void Init()
    {
    }

    protected override void EngineQuit()
    {
        if (instance == null || instance == this)
            Forget();
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        // Else the next one would take itself for a second copy.
        if (initialized == this)
            Forget();
    }

    private static void Forget()
    {
        instance = null;
        initialized = null;
    }

    private static T FindOrCreate()
    {
        var holder = SceneObject.Find(HierarchyPath);
        if (holder == null)
        {
            holder = new SceneObject(SceneObjectName);
            holder.Transform.Parent = ParentSceneObject.Transform;
        }
        var type = InjectionMapper.HasSubstitution<T>() ? InjectionMapper.GetSubstitution<T>() : typeof(T);
        var component = holder.AddComponentIfDoesntExist(type);
        try
        {
            return (T)(object)component;
        }
        catch (InvalidCastException e)
        {
            throw new InvalidOperationException(
                "Invalid type mapping defined in InjectionMapper, substitution type has to be derived from input type", e);
        }
    }
}
