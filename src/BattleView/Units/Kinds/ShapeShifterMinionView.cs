namespace Gloamcraft.BattleView;

/// <summary>Appears with a swirl effect, and disappears without a death animation when it has turned into another unit.</summary>
public sealed class ShapeShifterMinionView : MinionView
{
    private const float MetamorphDuration = 3;

    [Authored(Required = true)] private SceneObject MetamorphVFX;

    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        loader.LoadVfx(MetamorphVFX);
    }

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        VFXPool.Instance.Show(MetamorphVFX, MetamorphDuration, Transform.Position);
        CancelDeathAnimation();
    }
}
