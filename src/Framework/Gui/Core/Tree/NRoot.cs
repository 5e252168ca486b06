namespace Gloamcraft.Framework;

/// <summary>The root of a GUI layer. It covers the screen, its unit is one actual pixel, and it always has a panel.</summary>
public class NRoot : NGroup
{
    private static readonly NLogger Logger = new("NRoot");
    private static readonly OrderedList<NGroup> allInstances = new(CompareGroupsByPanelDepths);

    [Authored] private bool dontDestroyOnSceneChange;
    private Transform? mTrans;

    /// <summary>The number of actual pixels per scaled pixel for which all positions were set.</summary>
    private float scaleOfPositions;

    /// <summary>All enabled roots, sorted by descending panel depth. Pointer events search them in this order.</summary>
    public static OrderedList<NGroup> AllInstances => allInstances;

    public override NGroup? Parent
    {
        get => null;
        set => Logger.FatalError("Cannot set parent of NRoot", this);
    }

    public virtual float CalculatedWidth => DisplayChangeMonitor.ScreenWidth;
    public virtual float CalculatedHeight => DisplayChangeMonitor.ScreenHeight;

    public bool DontDestroyOnSceneChange
    {
        get => dontDestroyOnSceneChange;
        set
        {
            if (value == dontDestroyOnSceneChange)
                return;
            dontDestroyOnSceneChange = value;
            UpdateSurvival();
        }
    }

    /// <summary>Centres the root on the origin of the world.</summary>
    public virtual void Reposition()
    {
        var scale = Transform.LocalScale;
        MoveTo(-0.5f * CalculatedWidth * scale.x, -0.5f * CalculatedHeight * scale.y);
    }

    protected override void CreateContent()
    {
        base.CreateContent();
        HasPanelAddon = true;
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        UpdateSurvival();
        InitializeParts();
    }

    protected override void OnAwakeEditMode()
    {
        base.OnAwakeEditMode();
        InitializeParts();
    }

    protected override void OnStart()
    {
        base.OnStart();
        FillScreen();
    }

    protected override void OnStartEditMode()
    {
        base.OnStartEditMode();
        FillScreen();
    }

    protected override void EngineEnable() => allInstances.Add(this);

    protected override void EngineDisable() => allInstances.Remove(this);

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        DisplayChangeMonitor.Instance.OnScreenSizeChange -= ForceScreenChange;
    }

    protected override void EngineUpdate()
    {
        UpdateLocalScale();
        Reposition();
    }

    private void InitializeParts()
    {
        mTrans = Transform;
        // The template may not contain the panel.
        HasPanelAddon = true;
        // Disabled roots are resized too, so that they fit when they are enabled again.
        DisplayChangeMonitor.Instance.OnScreenSizeChange += ForceScreenChange;
    }

    private void FillScreen()
    {
        CameraBookkeeper.RequestCamera(SceneObject.Layer);
        UpdateLocalScale();
        ForceScreenChange();
    }

    /// <summary>Resizes the root and everything below it to the screen.</summary>
    public void ForceScreenChange()
    {
        ScalePositions();
        Reposition();
        ResizeThatIgnoresApproximatelyChecks(CalculatedWidth, CalculatedHeight);
    }

    /// <summary>Scales the root so that the screen is two world units high.</summary>
    public void UpdateLocalScale()
    {
        if (mTrans == null)
            return;
        var unit = 2f / MathF.Max(2f, DisplayChangeMonitor.ScreenHeight);
        var scale = new Vector3(unit, unit, unit);
        if (mTrans.LocalScale.Equals(scale))
            return;
        mTrans.LocalScale = scale;
        if (CameraEventManager is { } manager)
            manager.Transform.LocalScale = scale;
    }

    /// <summary>
    /// Sizes follow the height of the screen by themselves, but positions are stored in actual pixels. Layouts set most of them
    /// again. The others, such as the offsets of scrolled lists, have to be scaled.
    /// </summary>
    private void ScalePositions()
    {
        var scale = Dimension.ScaledPixelScale;
        if (scaleOfPositions > 0f && scaleOfPositions != scale)
        {
            foreach (var component in NTransform.StaticLevelOrderTraversal(enumerateSelf: false))
                component.Position *= scale / scaleOfPositions;
        }

        scaleOfPositions = scale;
    }

    private void UpdateSurvival()
    {
        if (!dontDestroyOnSceneChange)
        {
            foreach (var keeper in SceneObject.GetComponents<DontDestroyerOnLoad>())
                Destroy(keeper);
        }
        else if (GetComponent<DontDestroyerOnLoad>() == null)
        {
            SceneObject.AddComponent<DontDestroyerOnLoad>();
        }
    }
}

public static class NRootCreator
{
    public static NRoot CreateNRoot(int layer, string sceneObjectName)
    {
        var root = SceneBehaviourProxy.CreateRootSceneObject<NRoot>(sceneObjectName);
        root.SceneObject.Layer = layer;
        return root;
    }
}

/// <summary>A group without additional behaviour.</summary>
public class NPanel : NGroup
{
}
