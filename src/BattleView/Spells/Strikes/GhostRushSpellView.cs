namespace Gloamcraft.BattleView;

/// <summary>Releases the ghosts when its projectile has started.</summary>
public sealed class GhostRushSpellView : SpellView
{
    [Authored] private float releaseTheGhostsTime = 0.4f;

    private bool ghostsReleased;

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        ghostsReleased = false;
        Post("NECROMANCY_15_START");
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        if (ghostsReleased || spell.Projectile is not { } projectile
            || (float)projectile.InterpolatedTimeSinceInitialization(Interpolation) <= releaseTheGhostsTime)
        {
            return;
        }
        ghostsReleased = true;
        Animator?.SetTrigger("ReleaseTheGhosts");
    }
}
