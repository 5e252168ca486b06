using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Shows its object, which belongs to a unit's attack, from the first attack until the unit dies.</summary>
public sealed class ResetAttackVFXAddon : Component, IDeathListener, IViewEventListener
{
    public void OnFetch()
    {
    }

    public void OnViewEvent(ViewEvent viewEvent)
    {
        if (viewEvent.Type == ViewEventType.AttackStart)
            SceneObject.Active = true;
    }

    public void Deactivate() => SceneObject.Active = false;

    public void DeadUpdate(float dT, float timeSinceDeath) => Deactivate();

    public void OnRelease() => Deactivate();
}
