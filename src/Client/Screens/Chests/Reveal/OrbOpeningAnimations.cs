namespace Gloamcraft.Client;

/// <summary>
/// Converts the events in the opening effect's animation clip into events of this object. The clip calls these methods by
/// name.
/// </summary>
public sealed class OrbOpeningAnimations : SceneBehaviourProxyEventDispatcher
{
    public static readonly EventType Explode = EventManager.CreateEventType("Orb explode");
    public static readonly EventType ExplodeFinished = EventManager.CreateEventType("Orb explode finished");

    public void OnOrbExplode() => Dispatch(Explode, new EventArgs(this, true, true));

    public void OnOrbExplosionFinished() => Dispatch(ExplodeFinished, new EventArgs(this, true, true));
}
