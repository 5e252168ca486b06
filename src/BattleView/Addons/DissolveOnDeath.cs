namespace Gloamcraft.BattleView;

/// <summary>Dissolves the renderer on its object when the view dies.</summary>
public sealed class DissolveOnDeath : Component, IDeathListener
{
    /// <summary>Both curves map the seconds since the death to a value.</summary>
    [Authored] private AnimationCurve dissolveAnimationCurve = AnimationCurve.Linear(0, 0, 1, 1);
    [Authored] private AnimationCurve emissionDisableCurve = AnimationCurve.Linear(0, 1, 1, 0);

    [Authored] private Material? deathMaterial;

    private Renderer myRenderer;
    private Material defaultMaterial;

    public void OnFetch()
    {
        myRenderer.SwitchMaterial(defaultMaterial);
        myRenderer.Overrides().Clear();
    }

    public void OnRelease()
    {
    }

    public void Deactivate()
    {
        myRenderer.SwitchMaterial(Dissolve.MaterialFor(deathMaterial ?? defaultMaterial));
        DeadUpdate(0, 0);
    }

    public void DeadUpdate(float dT, float timeSinceDeath) =>
        Dissolve.Apply(
            myRenderer, dissolveAnimationCurve.Evaluate(timeSinceDeath), emissionDisableCurve.Evaluate(timeSinceDeath));

    protected override void EngineAwake()
    {
        myRenderer = GetComponent<Renderer>()!;
        defaultMaterial = myRenderer.SharedMaterial!;
    }
}
