using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A component that receives the simulation events of its view.</summary>
public interface IViewEventListener : IVfxPoolObject
{
    void OnViewEvent(ViewEvent viewEvent);
}
