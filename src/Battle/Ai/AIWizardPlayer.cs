namespace Gloamcraft.Battle;

/// <summary>
/// A player that thinks for itself, at random intervals. Its chances come from the battle's id, so that it plays the same
/// on every peer and in every replay.
/// </summary>
public partial class AIWizardPlayer : WizardPlayer
{
    public readonly StochasticBattleTimer ThinkTimer;
    private readonly RandomnessProvider randomnessProvider;
    private readonly WizardAgent wizardAgent;

    public AIWizardPlayer(
        PlayerInitializationData data, BattleSimulator simulator, CreepOwner owner, BrainMechanicsSettings? brainSettings)
        : base(data, simulator, owner)
    {
        ArgumentNullException.ThrowIfNull(brainSettings);
        var seed = RandomnessProvider.SeedFor(simulator.BattleData.Id);
        randomnessProvider = new RandomnessProvider(seed);
        wizardAgent = new WizardAgent(this, brainSettings);
        ManaGain.Subscribe(OnManaGain);
        ManaCapIncreased.Subscribe(OnManaCapIncreasedCastScheduled);
        ThinkTimer = new StochasticBattleTimer(brainSettings.ThinkIntervalStart, brainSettings.ThinkIntervalEnd, Think, seed);
    }

    public override float CastingBufferInSeconds => 0;

    /// <summary>Its own, so that it takes no draw from the battle's.</summary>
    public override RandomnessProvider RandomnessProvider => randomnessProvider;

    private static bool IsDeterministic => SettingsProvider.DefaultProvider.GeneralBattleSettings!.BrainDeterministic;

    /// <summary>Every peer computes a deterministic bot for itself: nobody has to be told.</summary>
    public override void ScheduleActionOnServer(SpellAction action)
    {
        if (!IsDeterministic)
            base.ScheduleActionOnServer(action);
    }

    protected override void OnAct(NFloat dT)
    {
        base.OnAct(dT);
        if (ClientSettingsProvider.GeneralSettings is not { WizardAIEnabled: false } && !AlreadyScheduled(null))
            ThinkTimer.Tick(dT);
        ActivateScheduledActions();
    }

    /// <summary>Plays what is due. An action that moves into the place of a played one waits for the next tick.</summary>
    public void ActivateScheduledActions()
    {
        if (!IsDeterministic)
            return;
        for (var i = 0; i < scheduledActions.Count; i++)
        {
            if (scheduledActions[i].RemoteAction.notBeforeTick <= Simulator.CurrentGameTimeMilliseconds)
                PlayCard(scheduledActions[i]);
        }
    }

    public void OnManaGain() => CastFromPool();

    public void OnManaCapIncreasedCastScheduled() => CastFromPool();

    // Only the first card of the pool is ever cast; the others are dropped with it.
    private void CastFromPool()
    {
        if (AIManaTickSpellCastingPool.Count == 0)
            return;
        var (card, position) = AIManaTickSpellCastingPool[0];
        if (!card.CanBePlayed)
            return;
        ScheduleSpellCasting(card, position);
        AIManaTickSpellCastingPool.Clear();
    }

    // After an error the tree begins anew; otherwise the next thought would start at the node that failed.
    private void Think()
    {
        try
        {
            wizardAgent.BehaviourManager.ExecuteBehaviour();
        }
        catch (Exception exception)
        {
            NLog.FatalError("Exception while a bot was thinking", exception);
            wizardAgent.BehaviourManager.CurrentBehaviour?.Reset();
        }
    }
}
