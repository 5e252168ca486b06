using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>What is left where a unit fell. No two lie the same way.</summary>
public sealed class GraveView : TargetableBattleView
{
    [Authored(Required = true)] private Material leftMaterial;
    [Authored(Required = true)] private Material rightMaterial;
    [Authored(Required = true)] private DynamicBatch skeletonDynamicBatch;

    public Grave Grave => (Grave)Data!;

    public override void Dispose()
    {
        base.Dispose();
        // What leaves a batch draws itself again.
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
