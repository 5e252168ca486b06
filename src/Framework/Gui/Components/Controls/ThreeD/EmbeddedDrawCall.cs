namespace Gloamcraft.Framework;

/// <summary>Draws widgets into its own mesh, at a render queue inside the range of the surrounding panel.</summary>
public class EmbeddedDrawCall : UIBasePanel
{
    private static readonly int AlphaProperty = ShaderProperty.Id("_Alpha");

    [Authored] private MeshRenderer? meshRenderer;
    [Authored] private Material? sourceMaterial;
    [Authored] private int orderInDrawCall;
    private readonly UIMeshBuffer meshBuffer = new();

    /// <summary>A copy of the source material.</summary>
    public Material? Material { get; private set; }

    public override void UpdateGeometry()
    {
        if (!UpdateChangedWidgets())
            return;
        if (needToSort)
            UIWidget.SortByDepth(ChildWidgets.buffer.AsSpan(0, ChildWidgets.size));
        needToSort = false;
        for (var i = 0; i < ChildWidgets.size; i++)
        {
            if (ChildWidgets.buffer![i] is { IsDrawable: true } widget)
                WriteGeometryToBuffers(widget, i);
        }
        meshRenderer!.EngineEnabled = UIGeometry.BuffersNotEmpty;
        if (!UIGeometry.BuffersNotEmpty)
            return;
        var mesh = meshBuffer.GetMesh();
        UIGeometry.BuffersToMesh(mesh);
        meshRenderer.SharedMesh = mesh;
        UpdateMaterial();
    }

    public override void UpdateAlpha(float alpha) => Material?.SetFloat(AlphaProperty, alpha);

    /// <param name="index">The index of the widget among all widgets, sorted by depth.</param>
    protected virtual void WriteGeometryToBuffers(UIWidget widget, int index) => widget.Geometry.GeometryToBuffers();

    /// <summary>Called after every change of the mesh.</summary>
    protected virtual void UpdateMaterial()
    {
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        if (!sourceMaterial.Alive())
            return;
        Material = new Material(sourceMaterial);
        Material.RenderQueue = sourceMaterial.RenderQueue + (MyComponent.PanelThatDrawsMe?.BaseRenderQueue ?? 0)
            + orderInDrawCall;
        meshRenderer!.SharedMaterial = Material;
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        meshBuffer.Clear();
        if (Material.Alive())
            Destroy(Material);
    }
}
