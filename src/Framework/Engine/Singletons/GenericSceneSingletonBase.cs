namespace Gloamcraft.Framework;

/// <summary>What all scene singletons share: their root object, which survives scene loads, and their thread.</summary>
public abstract class GenericSceneSingletonBase : SceneBehaviourEventDispatcher
{
    public const string ParentSceneObjectName = "_Singletons";

    private static int? mainThreadId;

    public static SceneObject ParentSceneObject
    {
        get
        {
            var parent = SceneObject.Find("/" + ParentSceneObjectName) ?? new SceneObject(ParentSceneObjectName);
            KeepAlive(parent);
            return parent;
        }
    }

    /// <summary>No value before any scene singleton woke.</summary>
    protected static bool? AmIOnMainThreadInternal =>
        mainThreadId == null ? null : mainThreadId == Environment.CurrentManagedThreadId;

    protected override void EngineAwake()
    {
        mainThreadId ??= Environment.CurrentManagedThreadId;
        if (mainThreadId != Environment.CurrentManagedThreadId)
            EngineLog.Error("More thread are detected as main threads!");
    }
}
