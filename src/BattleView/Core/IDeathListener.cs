namespace Gloamcraft.BattleView;

/// <summary>A component that is notified when its view dies.</summary>
public interface IDeathListener : IVfxPoolObject
{
    void Deactivate();

    void DeadUpdate(float dT, float timeSinceDeath);
}
