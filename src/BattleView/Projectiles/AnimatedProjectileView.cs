namespace Gloamcraft.BattleView;

/// <summary>
/// Its state machine hears "Reset" when it starts, as every pooled one does, and "End" however the flight ends.
/// </summary>
public class AnimatedProjectileView : MinionProjectileView
{
    public override void Deactivate()
    {
        PoolingData.SetTrigger(VfxPoolingData.EndId);
        base.Deactivate();
    }
}
