namespace Gloamcraft.BattleView;

/// <summary>Gives the renderer on its object the material for the side that cast the spell.</summary>
public sealed class SwitchMaterialForSide : SubSpellViewBase, IVfxPoolObject
{
    [Authored] private Material? ForLeftOwner;
    [Authored] private Material? ForRightOwner;

    public void OnFetch()
    {
        if (AssignedTo != null && SceneObject.GetComponent<Renderer>() is { } renderer)
            renderer.SharedMaterial = ParentView!.IsLeftPlayer ? ForLeftOwner : ForRightOwner;
    }

    public void OnRelease()
    {
    }
}
