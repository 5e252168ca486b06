namespace Gloamcraft.BattleView;

/// <summary>Appears in a swirl, and leaves without dying when it has become another unit.</summary>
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
