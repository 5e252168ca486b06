namespace Gloamcraft.Framework;

/// <summary>
/// The shared part of all scene singletons: their root object, which survives scene loads, and the check for the main thread.
/// </summary>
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

    /// <summary>Null until the first scene singleton was created.</summary>
    protected static bool? AmIOnMainThreadInternal =>
        mainThreadId == null ? null : mainThreadId == Environment.CurrentManagedThreadId;

    protected override void EngineAwake()
    {
        mainThreadId ??= Environment.CurrentManagedThreadId;
        if (mainThreadId != Environment.CurrentManagedThreadId)
            EngineLog.Error("More thread are detected as main threads!");
    }
}
