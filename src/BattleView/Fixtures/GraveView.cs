using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>The remains of a dead unit, with a random rotation.</summary>
public sealed class GraveView : TargetableBattleView
{
    [Authored(Required = true)] private Material leftMaterial;
    [Authored(Required = true)] private Material rightMaterial;
    [Authored(Required = true)] private DynamicBatch skeletonDynamicBatch;

    public Grave Grave => (Grave)Data!;

    public override void Dispose()
    {
        base.Dispose();
        // An object that is removed from a batch enables its renderers again, so they are disabled here.
        PoolingData.DeactivateRenderers();
    }

    protected override void OnFirstUpdateView()
    {
        Transform.Rotation = Quaternion.FromAngles(0, RandomUtil.GetRandomInt(0, 359), 0);
        Transform.LocalScale = new Vector3(RandomUtil.GetRandomBool() ? -1 : 1, 1, 1);
        Transform.Position = Grave.Position.ToWorldPosition(0);
        skeletonDynamicBatch.SetMaterial(IsLeftPlayer ? leftMaterial : rightMaterial);
    }
}
