namespace Gloamcraft.Battle;

/// <summary>
/// A computer player that makes decisions at random intervals. Its random numbers are seeded with the battle's id, so it
/// plays the same way on every peer and in every replay.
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

    /// <summary>The bot has its own generator, so that it does not change the battle's random sequence.</summary>
    public override RandomnessProvider RandomnessProvider => randomnessProvider;

    private static bool IsDeterministic => SettingsProvider.DefaultProvider.GeneralBattleSettings!.BrainDeterministic;

    /// <summary>Every peer computes a deterministic bot itself, so its actions are not sent to the server.</summary>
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

    /// <summary>
    /// Plays the scheduled actions that are due. Playing an action removes it from the list, so the one after it waits for
    /// the next tick.
    /// </summary>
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

    // Only the first card of the pool is cast. The others are discarded with it.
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

    // After an exception the tree restarts from its root. Otherwise the next run would resume at the node that failed.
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
