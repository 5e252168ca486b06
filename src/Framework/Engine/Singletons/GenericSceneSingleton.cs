namespace Gloamcraft.Framework;

/// <summary>
/// A component with exactly one instance, on its own object below a shared root. The instance is created when it is first read.
/// The injection mapper can replace its class by another one.
/// </summary>
public abstract class GenericSceneSingleton<T> : GenericSceneSingletonBase
    where T : GenericSceneSingleton<T>
{
    private static T? instance;

    // The instance that was created first and has run Init.
    private static GenericSceneSingleton<T>? initialized;

    public static string SceneObjectName { get; } = typeof(T).FullName!;

    public static string HierarchyPath { get; } = "/" + ParentSceneObjectName + "/" + SceneObjectName;

    public static T Instance => instance.Alive() ? instance : instance = FindOrCreate();

    /// <summary>The instance, or null if it was not created yet.</summary>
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

    /// <summary>Runs once after the instance was created.</summary>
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
        // Otherwise the next instance would be treated as a duplicate.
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
