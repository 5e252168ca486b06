using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>
/// Shows a 3D object inside the GUI. The object is centred in the group, scaled to its size, and drawn between the surrounding
/// panels. It fades and hides with the group.
/// </summary>
public partial class NComponent6D : NGroup
{
    private const float PseudoInvisibility = 0.002f;

    private static readonly Vector3 LampDirection = new Vector3(0.45f, -0.5f, 0.75f).Normalized;
    private static readonly Color LampColor = new(0.92f, 0.84f, 0.72f);
    private static readonly NLogger Logger = new(nameof(NComponent6D));

    /// <summary>The renderers of the 3D object, sorted by the render queue of their materials.</summary>
    private Renderer[] renderers = [];
    [Authored] private SceneObject? object3dRoot;

    public NComponent6DScalingParams? ScalingParams { get; set; }

    public bool HasContent => Transform.ChildCount > 0;

    public SceneObject? Object3dRoot
    {
        get => object3dRoot.OrNull();
        set
        {
            object3dRoot = value;
            FindAnimator();
            RebuildRenderers();
            Place();
        }
    }

    public override float GlobalAlpha
    {
        get => base.GlobalAlpha;
        set
        {
            var old = base.GlobalAlpha;
            base.GlobalAlpha = value;
            if (!Object3dRoot.Alive() || Scalar.Approximately(old, value))
                return;
            ApplyAlpha();
            UpdateVisibility();
        }
    }

    public override bool GlobalVisible
    {
        get => base.GlobalVisible;
        set
        {
            base.GlobalVisible = value;
            if (Object3dRoot.Alive())
                UpdateVisibility();
        }
    }

    /// <summary>The layer. The 3D object isn't part of the GUI's tree, so its layer must be set separately.</summary>
    public override int Layer
    {
        set
        {
            base.Layer = value;
            Object3dRoot?.SetLayerRecursively(value);
        }
    }

    /// <summary>Replaces the 3D object. Returns null when the template doesn't exist.</summary>
    public SceneObject? InstantiateTemplate(string path)
    {
        if (HasContent)
            DeleteContent();
        SceneObject.RemoveComponents<EditorScalingParams>();
        if (NResources.Load<SceneObject>(path) is not { } template)
            return Object3dRoot = null;
        // Templates are designed for a screen that is two units high.
        var scale = template.Transform.LocalScale / (GuiSettings.Instance.MadeForHeight * 0.5f);
        // The root may not have started yet, and its scale is needed now.
        GetComponentInParents<NRoot>(true)?.UpdateLocalScale();
        var own = Transform.Scale;
        var instance = NTools.InstantiateTemplate(SceneObject, template);
        instance.SetLayerRecursively(SceneObject.Layer);
        ScalingParams = instance.GetComponentInChildren<NComponent6DScalingParams>(true)
            ?? GetComponent<NComponent6DScalingParams>();
        if (ScalingParams == null)
            SaveSize(Width, Height, new Vector3(scale.x / own.x, scale.y / own.y, scale.z / own.z));
        return Object3dRoot = instance;
    }

    public T? InstantiateTemplate<T>(string path)
        where T : class =>
        InstantiateTemplate(path)?.GetComponent<T>();

    public void DeleteContent()
    {
        try
        {
            if (Object3dRoot is { } root)
            {
                root.Transform.SetParent(null);
                Destroy(root);
            }

            object3dRoot = null;
            while (Transform.ChildCount > 0)
            {
                var child = Transform.GetChild(0);
                child.SetParent(null);
                Destroy(child.SceneObject);
            }
        }
        catch (Exception e)
        {
            Logger.FatalError("Deleting the content failed", e, this);
        }
    }

    public void ClearRenderers() => renderers = [];

    /// <summary>Moves the object into the render queues of the panel that draws the group.</summary>
    public void UpdateRenderQueues()
    {
        if (!Object3dRoot.Alive())
            return;
        var first = (PanelThatDrawsMe?.depth ?? 0) * UIPanel.MaxDrawCallsInPanel + UIDrawCall.FirstRenderQueue;
        for (var i = 0; i < renderers.Length; i++)
        {
            if (!renderers[i].Alive() || renderers[i].Material is not { } material)
                continue;
            material.RenderQueue =
                renderers[i].GetComponent<NComponent6DRenderer>()?.ModifyRendererQueue(renderers[i], first + i, this)
                    ?? first + i;
        }
    }

    public void SaveCurrentSize()
    {
        if (Object3dRoot is { } root)
            SaveCurrentSize(root.Transform.LocalScale);
    }

    public void SaveCurrentSize(Vector3 scale) => SaveSize(Width, Height, scale);

    /// <summary>Stores that the object has the given scale when the group has the given size.</summary>
    public void SaveSize(float width, float height, Vector3 scale)
    {
        var saved = SceneObject.AddComponentIfDoesntExist<EditorScalingParams>();
        saved.SetData(width, height, scale);
        ScalingParams = saved;
    }

    protected override void CreateContent()
    {
        base.CreateContent();
        HasPanelAddon = true;
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        if (Object3dRoot.Alive())
            RebuildRenderers();
        ScalingParams = GetComponentInChildren<NComponent6DScalingParams>(true);
        FindAnimator();
        if (PanelThatDrawsMe is { } panel)
            SafeSubscribe(panel, UIPanel.DepthChanged, UpdateRenderQueues);
        Place();
    }

    protected override void SizeChanged()
    {
        base.SizeChanged();
        Place();
    }

    private void RebuildRenderers()
    {
        if (Object3dRoot is not { } root)
        {
            renderers = [];
            return;
        }

        // The sort is stable, so renderers with equal queues keep their order.
        renderers = root.GetComponentsInChildren<Renderer>(true)
            .OrderBy(renderer => renderer.SharedMaterial.OrNull()?.RenderQueue ?? int.MinValue).ToArray();
        UpdateRenderQueues();
        ApplyLight();
        ApplyAlpha();
        UpdateVisibility();
    }

    /// <summary>
    /// Lights the object with a fixed lamp, because the lights of the scene behind the GUI may differ or be missing.
    /// </summary>
    private void ApplyLight()
    {
        foreach (var renderer in renderers)
        {
            if (renderer.Material is { } material)
                DynamicDirectionalLight.ShineOn(material, LampDirection, LampColor);
        }
    }

    private void ApplyAlpha()
    {
        foreach (var renderer in renderers)
        {
            if (renderer.Alive())
                renderer.Material?.SetAlpha(GlobalAlpha);
        }
    }

    private void UpdateVisibility()
    {
        var shown = GlobalVisible && GlobalAlpha >= PseudoInvisibility;
        foreach (var renderer in renderers)
        {
            if (renderer.Alive())
                renderer.EngineEnabled = shown;
        }
        EnableAnimator(shown);
    }

    private void Place()
    {
        if (Object3dRoot is not { } root)
            return;
        root.Transform.LocalPosition = new Vector3(Width * 0.5f, -Height * 0.5f);
        if (ScalingParams is { } scaling)
            root.Transform.LocalScale = scaling.TemplateScale(Width, Height);
    }
}

/// <summary>Sets the render queue of the renderer on the same object.</summary>
public interface NComponent6DRenderer
{
    int ModifyRendererQueue(Renderer renderer, int defaultQueue, NComponent6D group);
}

public class RenderQueueModifierN6D : SceneBehaviourProxy, NComponent6DRenderer
{
    public enum Strategy
    {
        UseAsAbsoluteValue = 0,
        OffsetAutoAssignedValue = 1,
    }

    [Authored] public int PanelDepth;
    [Authored] public int InPanelOffset;
    [Authored] public Strategy HowToUse;

    public int ModifyRendererQueue(Renderer renderer, int defaultQueue, NComponent6D group)
    {
        var own = InPanelOffset + PanelDepth * UIPanel.MaxDrawCallsInPanel;
        return HowToUse switch
        {
            Strategy.UseAsAbsoluteValue => own + UIDrawCall.FirstRenderQueue,
            Strategy.OffsetAutoAssignedValue => defaultQueue + own,
            _ => defaultQueue,
        };
    }
}
