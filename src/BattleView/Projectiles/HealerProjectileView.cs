namespace Gloamcraft.BattleView;

/// <summary>The projectile of a healer. It plays a sound when it is fired.</summary>
public sealed class HealerProjectileView : MinionProjectileView
{
    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        AudioSystem.PostEvent("DIVINE_06_FIRE", SceneObject);
    }
}
