namespace Gloamcraft.BattleView;

/// <summary>The projectile of a link. It is displayed slightly smaller than its template.</summary>
public sealed class LinkProjectileView : ProjectileView
{
    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        Transform.LocalScale = Vector3.One * 0.7f;
    }
}
