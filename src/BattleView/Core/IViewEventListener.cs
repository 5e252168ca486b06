using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A component of a view that hears what the simulation tells the view.</summary>
public interface IViewEventListener : IVfxPoolObject
{
    void OnViewEvent(ViewEvent viewEvent);
}
