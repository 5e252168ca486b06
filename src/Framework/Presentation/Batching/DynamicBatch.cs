/*
 * While the object is active, its own renderer is switched off and the mesh of its material's
 * group in DynamicBatchingCenter draws it instead. Enabling or fetching it joins the group;
 * disabling or releasing it leaves the group and restores its own drawing. In between,
 * EngineUpdate compares the transform with the last known one and requests a rebuild of the group
 * when it differs.
 */
namespace Gloamcraft.Framework;

/// <summary>Draws its object together with all others of the same material. The objects may move.</summary>
public sealed class DynamicBatch : SceneBehaviourProxy, IVfxPoolObject
{
    private Vector3 position;
    private Quaternion rotation;
    private Vector3 scale;

    public MeshRenderer DynamicRenderer { get; private set; } = null!;

    public PBRMaterial? PbrMaterial { get; private set; }

    public void SetMaterial(Material material)
    {
        // The center finds the group by the renderer's current material, so the object must leave
        // before the switch and join after it. In another order, the old group would keep drawing
        // it.
        DynamicBatchingCenter.Instance.Remove(this);
        DynamicRenderer.SwitchMaterial(material);
        DynamicBatchingCenter.Instance.Add(this);
    }

    /// <summary>Called when the object is taken from the pool.</summary>
    public void OnFetch() => Join();

    public void OnRelease() => Leave();

    protected override void EngineAwake()
    {
        base.EngineAwake();
        if (GetComponent<MeshRenderer>() is not { } renderer)
        {
            EngineLog.Error("Dynamic batch lacks a renderer or a mesh filter", SceneObject);
            Destroy(this);
            return;
        }

        DynamicRenderer = renderer;
        PbrMaterial = GetComponent<PBRMaterial>();
        if (!renderer.SharedMesh.Alive())
            EngineLog.Error("Dynamic batch has no mesh set", SceneObject);
        if (!renderer.SharedMaterial.Alive())
            EngineLog.Error("Dynamic batch has no material set", SceneObject);
    }

    protected override void EngineEnable()
    {
        base.EngineEnable();
        // EngineAwake leaves the renderer unset when the component is missing, so the engine
        // callbacks check it before use.
        if (DynamicRenderer.Alive())
            Join();
    }

    protected override void EngineDisable()
    {
        if (DynamicRenderer.Alive())
            Leave();
        base.EngineDisable();
    }

    protected override void EngineUpdate()
    {
        if (!DynamicRenderer.Alive())
            return;
        // The stored values start as zeros, so the first update normally counts as a change too.
        if (Transform.Position != position || Transform.Rotation != rotation || Transform.Scale != scale)
        {
            position = Transform.Position;
            rotation = Transform.Rotation;
            scale = Transform.Scale;
            DynamicBatchingCenter.Instance.ObjectChanged(this);
        }

        // Other code may have enabled the renderer again, which would draw the object twice.
        if (DynamicRenderer.EngineEnabled)
            DynamicRenderer.EngineEnabled = false;
    }

    /// <summary>
    /// Fetching and enabling may both lead here for the same object. The group holds its members in
    /// a set, so the second call adds nothing.
    /// </summary>
    private void Join()
    {
        SwitchOwnDrawing(false);
        DynamicBatchingCenter.Instance.Add(this);
    }

    private void Leave()
    {
        SwitchOwnDrawing(true);
        DynamicBatchingCenter.Instance.Remove(this);
    }

    private void SwitchOwnDrawing(bool on)
    {
        DynamicRenderer.EngineEnabled = on;
        if (PbrMaterial.Alive())
            PbrMaterial.EngineEnabled = on;
    }
}
