using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Its object is a part of a unit's attack: on from the first attack, off when the unit dies.</summary>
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
