namespace Gloamcraft.BattleView;

/// <summary>
/// Starts the particle systems on and below its object when the view dies, for example the fragments of a boulder.
/// </summary>
public sealed class PlayOnDeath : Component, IDeathListener
{
    public void OnFetch() => SceneObject.Active = false;

    public void OnRelease()
    {
    }

    public void Deactivate() => SceneObject.Active = true;

    public void DeadUpdate(float dT, float timeSinceDeath)
    {
    }
}
