namespace Gloamcraft.Client;

/// <summary>Turns the events of a bursting orb's clip, which calls these methods by name, into events of the object.</summary>
public sealed class OrbOpeningAnimations : SceneBehaviourProxyEventDispatcher
{
    public static readonly EventType Explode = EventManager.CreateEventType("Orb explode");
    public static readonly EventType ExplodeFinished = EventManager.CreateEventType("Orb explode finished");

    public void OnOrbExplode() => Dispatch(Explode, new EventArgs(this, true, true));

    public void OnOrbExplosionFinished() => Dispatch(ExplodeFinished, new EventArgs(this, true, true));
}
