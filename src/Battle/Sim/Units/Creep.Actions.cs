/*
 * Drives a unit through one action at a time. OnInitialized registers the unit and fills its
 * brain, Rethink lets the brain choose an action, and OnAct runs that action in each tick before
 * healing and decay. InitializeSettings must have found settings before the unit acts, because
 * healing and decay read them.
 */
namespace Gloamcraft.Battle;

public abstract partial class Creep
{
    public CreepAction? CurrentAction
    {
        get => currentAction;
        set
        {
            if (value == null)
            {
                EngineLog.Error("Creep should never have null creep action");
                return;
            }
            // Without this check, an action that the brain returns again would be released while
            // the unit still uses it.
            if (value == currentAction)
                return;
            currentAction?.Release();
            currentAction = value;
        }
    }

    public CreepActionType CurrentActionType => currentAction?.ActionType ?? CreepActionType.Idle;
    public Creep? CurrentTarget => (currentAction as SingleTargetCreepAction)?.Target;
    /// <summary>
    /// True during the wait for the special move; the initial SpawnAction does not count.
    /// </summary>
    public bool IsSpawning => currentAction is SpawnCreepAction;

    /// <summary>Asks the brain for an action and returns whether the action changed.</summary>
    public bool Rethink()
    {
        var action = Brain.Think();
        if (action == currentAction)
            return false;
        CurrentAction = action;
        return true;
    }

    public void RestoreBrain()
    {
        // InitBrain adds thoughts to the brain, so without clearing they would be there twice.
        Brain.Clear();
        InitBrain();
    }

    /// <summary>Applies the settings of a unit type at a level.</summary>
    public void InitializeSettings(UnitType type, LevelInfo level)
    {
        Type = type;
        name = UnitTypeLookup.ToStringLookup(type);
        levelInfo = level;
        settings = SettingsProvider.DefaultProvider.GetUnitSetting(type);
        if (settings != null)
            OnSettingsInitialized();
    }

    public NFloat GetStat(LevelUpDiffKey key) => settings!.GetFor(key, levelInfo);

    protected override void OnInitialized()
    {
        base.OnInitialized();
        controller!.BookkeepCreep(this);
        InitBrain();
    }

    protected override void OnAct(NFloat dT)
    {
        base.OnAct(dT);
        currentAction?.Act(dT);
        if (IsSpawning)
            return;
        HealYourself();
        Decay(dT);
    }

    // For a unit with full health the healing period starts again.
    private void HealYourself()
    {
        var now = TimeSinceInitialization;
        if (currentHealthPercent < NFloat.One && MagicSelfHeal > NFloat.Zero && now >= lastHealTime + settings!.MagicHealPeriod)
        {
            Heal(MagicSelfHeal, this);
            EventHappened(ViewEventType.HealUnit, MagicSelfHeal);
            lastHealTime = now;
        }
        // A unit damaged after full health therefore waits before it heals: with full health until
        // 10 and a period of 2, the first healing comes at 12.
        if (currentHealthPercent >= NFloat.One)
            lastHealTime = now;
    }

    public override long GenerateNextInstanceId() => controller!.IDGenerators.CreepIds.Generate();
}
