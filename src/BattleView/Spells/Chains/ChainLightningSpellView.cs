using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// Shows one bolt per link of the chain: from the wizard to the first unit, and then from each unit to the next.
/// </summary>
public sealed class ChainLightningSpellView : MultiEffectSpellView
{
    [Authored(Required = true)] private SceneObject hitTemplate = null!, hitStunTemplate = null!;
    [Authored(Required = true)] private ChainLightningBoltSpellView boltTemplate = null!;

    /// <summary>Plays at the wizard. This system itself is invisible and only controls the systems below it.</summary>
    [Authored(Required = true)] private ParticleSystem baseParticles = null!;

    private readonly List<ChainLightningBoltSpellView> bolts = [];
    private int currentTargetIndex;

    public override void OnViewEvent(ViewEvent viewEvent)
    {
        if (viewEvent.Type == ViewEventType.TargetReached)
            OnTargetReached(stun: (bool)viewEvent.Data!);
        base.OnViewEvent(viewEvent);
    }

    public override void Dispose()
    {
        base.Dispose();
        HideBaseParticles();
        baseParticles.Stop();
        foreach (var bolt in bolts)
        {
            if (bolt.Alive())
                bolt.Release(boltTemplate);
        }

        bolts.Clear();
    }

    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        loader.LoadVfx(hitTemplate);
        loader.LoadVfx(hitStunTemplate);
        loader.LoadVfx(boltTemplate.SceneObject);
    }

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        currentTargetIndex = 0;
        while (bolts.Count < ((ChainLightningSpellSettings)spell.Settings!).JumpCount)
        {
            var bolt = VFXPool.Instance.Fetch(boltTemplate.SceneObject).GetComponent<ChainLightningBoltSpellView>()!;
            bolt.Stop();
            bolt.Transform.SetParent(Transform);
            bolts.Add(bolt);
        }

        HideBaseParticles();
        PostOnTarget("GENERIC_06_START");
    }

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        if (TargetView is not { } first)
            return;
        var wizard = ViewController!.GetWizard(Owner);
        bolts[0].Play(wizard.Transform, first.Transform, (float)spell.DurationSettings!.FirstTickOffset);
        baseParticles.Transform.Position = wizard.Transform.Position;
        baseParticles.Play();
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        foreach (var bolt in bolts)
            bolt.OrNull()?.UpdateView(dT);
    }

    private void OnTargetReached(bool stun)
    {
        if (currentTargetIndex >= spell.Targets.Count || ViewOf(spell.Targets[currentTargetIndex++]) is not { } struck)
            return;
        if (currentTargetIndex < spell.Targets.Count)
        {
            if (ViewOf(spell.Targets[currentTargetIndex]) is not { } next || bolts[currentTargetIndex].OrNull() is not { } bolt)
                return;
            bolt.Play(struck.Transform, next.Transform, (float)spell.DurationSettings!.TickTimerPeriod);
        }

        CreateEffect(stun ? hitStunTemplate : hitTemplate, struck.Transform.Position);
        AudioSystem.PostEvent(stun ? "GENERIC_06_HIT_STUN" : "GENERIC_06_HIT", struck.SceneObject);
    }

    private void HideBaseParticles()
    {
        if (baseParticles.SceneObject.GetComponent<Renderer>() is { } renderer)
            renderer.EngineEnabled = false;
    }
}
