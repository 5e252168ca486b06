namespace Gloamcraft.BattleView;

/// <summary>The shot of a tower, with a model and an explosion for each side.</summary>
public sealed class TowerWIPProjectileView : MinionProjectileView
{
    private const float ExplosionDuration = 0.5f;

    [Authored(Required = true)] private SceneObject red;
    [Authored(Required = true)] private SceneObject blue;
    [Authored(Required = true)] private SceneObject redExplosion;
    [Authored(Required = true)] private SceneObject blueExplosion;

    public override void Deactivate()
    {
        if (TargetView?.Transform is { } target)
        {
            VFXPool.Instance.Show(IsLeftPlayer ? blueExplosion : redExplosion, ExplosionDuration, target.Position,
                Quaternion.Look(-target.Forward));
            AudioSystem.PostEvent("TOWER_PROJECTILE_HIT", SceneObject);
        }

        base.Deactivate();
    }

    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        loader.LoadVfx(redExplosion);
        loader.LoadVfx(blueExplosion);
    }

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        blue.Active = IsLeftPlayer;
        red.Active = IsRightPlayer;
    }
}
