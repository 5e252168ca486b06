namespace Gloamcraft.BattleView;

/// <summary>
/// When its view dies, lets the particles on its object run out, or hides the renderer on its object immediately.
/// </summary>
public sealed class HideOnDeath : Component, IDeathListener
{
    [Authored] private bool DisableParticleEmission = true;

    private ParticleSystem? myParticle;
    private bool initialEmission;

    public void OnFetch() => myParticle?.Emission = initialEmission;

    public void OnRelease()
    {
    }

    public void Deactivate()
    {
        if (DisableParticleEmission && myParticle != null)
            myParticle.Emission = false;
        else
            GetComponent<Renderer>()?.EngineEnabled = false;
    }

    public void DeadUpdate(float dT, float timeSinceDeath)
    {
    }

    protected override void EngineAwake()
    {
        myParticle = GetComponent<ParticleSystem>();
        initialEmission = myParticle is { Emission: true };
    }
}
