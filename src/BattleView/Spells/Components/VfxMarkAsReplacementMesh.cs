namespace Gloamcraft.BattleView;

/// <summary>The skinned mesh on its object replaces that of the unit for the duration of the spell.</summary>
public sealed class VfxMarkAsReplacementMesh : SubSpellViewBase, IDeathListener
{
    /// <summary>The time until a cloud of smoke hides the replacement.</summary>
    private const float Delay = 0.2f;

    [Authored] private Material? LeftReplacementMaterial;
    [Authored] private Material? RightReplacementMaterial;

    private MinionView? spellTarget;

    public void OnFetch()
    {
        spellTarget = AssignedTo as MinionView;
        if (spellTarget != null && SceneObject.GetComponent<SkinnedRenderer>() is { } renderer)
            ReplaceSoon(renderer, spellTarget.IsLeftPlayer ? LeftReplacementMaterial : RightReplacementMaterial);
    }

    public void Deactivate() => ReplaceSoon(null, null);

    public void DeadUpdate(float dT, float timeSinceDeath)
    {
    }

    public void OnRelease()
    {
    }

    private void ReplaceSoon(SkinnedRenderer? renderer, Material? material)
    {
        var target = spellTarget;
        InvokeAfterSeconds(Delay, () => target.OrNull()?.SetReplacementRenderer(renderer, material));
    }
}
