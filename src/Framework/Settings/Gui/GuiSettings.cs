namespace Gloamcraft.Framework;

public enum UnloadTextureOnUITextureDestroyStrategy
{
    Enable = 0,
    EnableButPreventMoving = 1,
    Disable = 2,
}

/// <summary>The GUI's design resolution, layers, camera, input timing and tooltip behaviour.</summary>
[InjectInstantiator(InjectionOrder.Util)]
public class GuiSettings : NSettings<GuiSettings>
{
    protected static readonly NLogger Logger = new("GuiSettings");

    /// <summary>The screen height in scaled pixels for which the GUI was designed.</summary>
    public int MadeForHeight { get; protected set; } = 800;
    public string CommonAtlasName { get; protected set; } = "BaseAtlas";
    public string DefaultSpriteName { get; protected set; } = "Smooth";
    public bool UseOrthographicCamera { get; protected set; } = true;
    public bool UseHorizontalSwipingFromScreenEdge { get; set; }
    public float AspectRatioInEditor { get; protected set; } = 1.6f;

    /// <summary>A layer that each GUI camera renders together with its own.</summary>
    public int NotEnabledLayer { get; protected set; } = 30;
    public int GuiLayer { get; protected set; } = 31;
    public float DefaultGuiCameraDepth { get; protected set; }
    public Vector3 CameraPosition { get; protected set; } = new(0f, 0f, -1f);
    public float NearClipPlane { get; protected set; } = 0.01f;
    public float FarClipPlane { get; protected set; } = 10f;
    public float NearClipPlaneOrthographic { get; protected set; } = -10f;
    public float FarClipPlaneOrthographic { get; protected set; } = 10f;

    /// <summary>Pointer input is unblocked automatically after this number of frames.</summary>
    public int InputBlockMaxFrameCount { get; protected set; } = 20;
    public bool ColorOverEnabled { get; protected set; }
    public bool ProcessNTemplatesOnBuild { get; protected set; } = true;
    public UnloadTextureOnUITextureDestroyStrategy UnloadTextureOnUITextureDestroy { get; protected set; } =
        UnloadTextureOnUITextureDestroyStrategy.Disable;
    public bool DisableFatalErrorPopupOpener { get; protected set; }
    public bool DisableAudioListeners { get; protected set; }

    /// <summary>The time in seconds after which a press counts as a hold.</summary>
    public float HoldTimeThreshold { get; protected set; }

    /// <summary>The time in seconds between repeated hold events.</summary>
    public float HoldPeriod { get; protected set; }

    public float MadeForWidth => MadeForHeight * AspectRatioInEditor;
    public UIAtlas? CommonAtlas => Content.Load<UIAtlas>(CommonAtlasName);
    public float FieldOfView => 2f * MathF.Atan(1f / MathF.Abs(CameraPosition.z)) / MathUtil.AnglesToRadians;
    public bool IsUnloadTextureOnUITextureDestroyDisabled =>
        UnloadTextureOnUITextureDestroy == UnloadTextureOnUITextureDestroyStrategy.Disable;

    /// <summary>Selects one of two components. It is the first one, unless only the second is enabled.</summary>
    public virtual NComponent GetComponentForTooltip(NComponent component1, NComponent component2) =>
        component2.GlobalIsEnabled && !component1.GlobalIsEnabled ? component2 : component1;

    public virtual int DownloadAndGetTexture(Url url, Action<Texture?> callback, bool cacheOnWebGl) =>
        throw new NotImplementedException();

    public virtual void StopDownload(int requestId) => throw new NotImplementedException();

    /// <summary>The groups in which pointer events search for a component, in this order.</summary>
    public virtual IEnumerable<NGroup> RaycastingOrder => NRoot.AllInstances;

    public virtual bool SwipeEnabled => InputEventManager.IsTouchInputDevice;
    public virtual bool IgnoreDraggingTimeThreshold => !InputEventManager.IsTouchInputDevice;
    public virtual bool UseTooltips => !InputEventManager.IsTouchInputDevice;
}
