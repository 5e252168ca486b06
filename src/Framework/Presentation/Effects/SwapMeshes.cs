namespace Gloamcraft.Framework;

/// <summary>Lets a clip choose the mesh on which the particles beside it begin.</summary>
public sealed class SwapMeshes : Component
{
    [Authored] public List<Mesh> Meshes = [];

    /// <summary>One that names no mesh is taken back.</summary>
    [Authored] public int Index;

    private int currentIndex;

    protected override void EngineUpdate()
    {
        if (Index < 0 || Index >= Meshes.Count)
            Index = currentIndex;
        if (Index != currentIndex)
            GetComponent<ParticleSystem>()!.ShapeMesh = Meshes[currentIndex = Index];
    }
}
