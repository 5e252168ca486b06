namespace Gloamcraft.Framework;

/// <summary>Lets an animation clip select the mesh on which particles are emitted.</summary>
public sealed class SwapMeshes : Component
{
    [Authored] public List<Mesh> Meshes = [];

    /// <summary>An index that is out of range is reset to the previous one.</summary>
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
