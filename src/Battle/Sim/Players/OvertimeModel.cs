namespace Gloamcraft.Battle;

/// <summary>After the regular time, damages both wizards repeatedly until one of them dies.</summary>
public sealed partial class OvertimeModel(BattleLogicController controller) : EventDispatcher
{
    public static readonly EventType OvertimeStarted = EventManager.CreateEventType("OvertimeStarted");

    private NFloat totalTimePassed;
    private NFloat timeSinceLastDamage;
    private NFloat timeSinceOvertimeStarted;
    public readonly BattleLogicController Controller = controller;

    public bool IsInOvertime { get; set; }

    public override IEventDispatcher? ParentEventDispatcher => Controller;

    private static GeneralBattleSettings Settings => SettingsProvider.DefaultProvider.GeneralBattleSettings!;

    public NFloat TimeTillOvertime => Settings.OvertimeStartTressholdSeconds - totalTimePassed;

    /// <summary>
    /// The time is counted from the start of the battle, so the first damage is dealt as soon as overtime begins.
    /// </summary>
    public bool IsTimeToApplyDamage => timeSinceLastDamage > Settings.OvertimeDamageDealPeriod;

    /// <summary>The current stage of the overtime, or null if the settings define no stages.</summary>
    public GeneralBattleSettings.OvertimeStage? CurrentOvertimeStage
    {
        get
        {
            var stages = Settings.OvertimeStages;
            if (stages.Count == 0)
                return null;
            for (var i = 0; i < stages.Count; i++)
            {
                if ((NFloat)(float)stages[i].StageStartTime >= timeSinceOvertimeStarted)
                    return stages[Math.Max(0, i - 1)];
            }

            return stages[^1];
        }
    }

    public void Tick(NFloat dT)
    {
        totalTimePassed += dT;
        timeSinceLastDamage += dT;
        if (TimeTillOvertime >= NFloat.Zero)
            return;
        timeSinceOvertimeStarted += dT;
        if (!IsInOvertime)
        {
            IsInOvertime = true;
            Dispatch(OvertimeStarted);
        }
        if (!IsTimeToApplyDamage)
            return;
        timeSinceLastDamage = NFloat.Zero;
        if (CurrentOvertimeStage is not { } stage)
            return;
        DealOvertimeDamage(Controller.LeftPlayerWizardCreep, stage.DamagePercentageNFloat);
        DealOvertimeDamage(Controller.RightPlayerWizardCreep, stage.DamagePercentageNFloat);
    }

    public void Reset()
    {
        totalTimePassed = NFloat.Zero;
        timeSinceLastDamage = NFloat.Zero;
    }

    private static void DealOvertimeDamage(WizardCreep? wizard, NFloat share) =>
        wizard?.TakeDamageRaw(wizard, share * wizard.MaxHealth, null);
}
