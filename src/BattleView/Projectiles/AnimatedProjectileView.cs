namespace Gloamcraft.BattleView;

/// <summary>
/// Sets the trigger "Reset" in its state machine at the start, like all pooled views, and "End" when the flight ends in any
/// way.
/// </summary>
public class AnimatedProjectileView : MinionProjectileView
{
    public override void Deactivate()
    {
        PoolingData.SetTrigger(VfxPoolingData.EndId);
        base.Deactivate();
    }
}
