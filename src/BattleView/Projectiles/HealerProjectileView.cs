namespace Gloamcraft.BattleView;

/// <summary>A healer's bolt, which is heard when it leaves.</summary>
public sealed class HealerProjectileView : MinionProjectileView
{
    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        AudioSystem.PostEvent("DIVINE_06_FIRE", SceneObject);
    }
}
