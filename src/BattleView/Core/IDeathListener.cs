namespace Gloamcraft.BattleView;

/// <summary>A component of a view that takes part in its death.</summary>
public interface IDeathListener : IVfxPoolObject
{
    void Deactivate();

    void DeadUpdate(float dT, float timeSinceDeath);
}
