using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Makes the skinned mesh on its object look like the unit, with a material of the effect.</summary>
public sealed class VfxMatchMinionMeshAndMaterial : SubSpellViewBase, IVfxPoolObject
{
    [Authored] private List<MinionConfig> MinionConfigs = [];

    /// <summary>If true, the copy plays the same animation as the unit.</summary>
    [Authored] private bool isFullyAnimated;

    private MinionView? minionView;
    private MinionConfig? config;

    private SkinnedRenderer? Likeness => SceneObject.GetComponent<SkinnedRenderer>();

    public void OnFetch()
    {
        var unit = AssignedTo;
        var type = (unit?.Data as Creep)?.Type;
        config = MinionConfigs.Find(entry => entry.MinionType == type);
        if (config == null || Likeness is not { } likeness)
            return;
        minionView = unit as MinionView;
        if (config.UseMinionOriginalMesh && minionView != null)
        {
            minionView.OnMeshAndMaterialChange += OnMeshUpdated;
            OnMeshUpdated();
            return;
        }

        if (!config.UseMinionOriginalMesh && config.MinionMash.Alive())
            likeness.SharedMesh = config.MinionMash;
        SetProperMaterial(likeness);
    }

    public void OnRelease()
    {
        if (minionView != null)
            minionView.OnMeshAndMaterialChange -= OnMeshUpdated;
        minionView = null;
    }

    private void OnMeshUpdated()
    {
        if (Likeness is not { } likeness || minionView!.ActiveMeshRenderer is not SkinnedRenderer original)
            return;
        likeness.SharedMesh = original.SharedMesh;
        if (isFullyAnimated)
            likeness.TakeBonesOf(original);
        SetProperMaterial(likeness);
    }

    private void SetProperMaterial(Renderer likeness)
    {
        if (minionView.OrNull()?.ReplacementMaterial.OrNull() is { } replacement)
            likeness.SharedMaterial = replacement;
        else if (config!.LeftMaterial.Alive() && config.RightMaterial.Alive())
            likeness.SharedMaterial = ParentView!.IsLeftPlayer ? config.LeftMaterial : config.RightMaterial;
    }

    public sealed class MinionConfig
    {
        public UnitType MinionType;
        public Material? LeftMaterial;
        public Material? RightMaterial;
        public Mesh? MinionMash;
        public bool UseMinionOriginalMesh;
    }
}
