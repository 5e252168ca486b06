namespace Gloamcraft.BattleView;

/// <summary>The particles at and below it wait for their view's death: a boulder breaks where it comes down.</summary>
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
