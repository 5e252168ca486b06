namespace Gloamcraft.Battle;

/// <summary>
/// The base of everything that takes part in a battle. The controller updates it once per tick from its initialisation until
/// it is deactivated, and removes it at the end of that tick.
/// </summary>
[ShouldBeSerialized]
public abstract partial class BaseBattleObject
{
    [Streamed] protected internal bool isActive = true;
    [Streamed] protected internal bool isFirstActDone;

    /// <summary>The battle time in seconds for which this object has been updated.</summary>
    [Streamed] public NFloat TimeSinceInitialization;

    protected BattleLogicController? controller;
    [Streamed] public CreepOwner Owner;
    [Streamed] private long instanceId;

    /// <summary>The object that created this one.</summary>
    [Streamed] public BaseBattleObject? Parent;

    [Streamed] public NFloat TimeSinceDeath;
    private NLazy<NFloat> lastInitTime;

    public BattleLogicController? Controller => controller;
    public bool IsFirstActDone => isFirstActDone;
    public long InstanceId => instanceId;

    public virtual bool IsActive => isActive;

    protected virtual void OnAct(NFloat dT)
    {
    }

    protected virtual void OnFirstAct()
    {
        if (this is IModifyCardCost modifier)
            PlayerOf(Owner).AddCardModifier(modifier);
    }

    protected virtual void OnInitialized()
    {
    }

    protected virtual void OnDeactivated()
    {
    }

    public virtual long GenerateNextInstanceId() => controller!.IDGenerators.DefaultIds.Generate();

    public virtual void SaveInterpolatedValues() => LastInitTime = TimeSinceInitialization;

    /// <summary>Attaches the object to a battle. Calling it again with the same battle has no effect.</summary>
    public void Initialize(BattleLogicController battle)
    {
        if (controller == battle)
            return;
        controller = battle;
        GenerateId();
        battle.BookkeepObject(this);
        OnInitialized();
    }

    public void Act(NFloat dT)
    {
        if (!isFirstActDone)
        {
            isFirstActDone = true;
            OnFirstAct();
        }
        OnAct(dT);
        TimeSinceInitialization += dT;
    }

    public void Deactivate()
    {
        if (!isActive)
            return;
        isActive = false;
        OnDeactivated();
        if (this is ViewableBattleObject viewable)
            controller?.ShowDeactivation(viewable);
    }

    public void GenerateId() => instanceId = GenerateNextInstanceId();

    public void OverrideID(long id) => instanceId = id;

    public void ResetDuration() => TimeSinceInitialization = NFloat.Zero;

    public NFloat LastInitTime
    {
        get => lastInitTime.IsAssigned ? lastInitTime.Value : TimeSinceInitialization;
        set => lastInitTime = value;
    }

    public NFloat InterpolatedTimeSinceInitialization(NFloat interpolation) =>
        MathNFloat.Lerp(LastInitTime, TimeSinceInitialization, interpolation);

    // Objects that change card costs belong to a player. Any owner other than the right player counts as the left one.
    private WizardPlayer PlayerOf(CreepOwner owner) =>
        owner == CreepOwner.RightPlayer ? controller!.Simulator.RightPlayer! : controller!.Simulator.LeftPlayer!;
}

public static class BaseBattleObjectExtensions
{
    /// <summary>Interpolates between the last two ticks for the current frame. Only views use it.</summary>
    public static float InterpolatedTimeSinceInitialization(this BaseBattleObject battleObject)
    {
        var host = (battleObject.Controller?.Simulator.HostServices ?? BattleServices.None).Host;
        return (float)battleObject.InterpolatedTimeSinceInitialization(host.Interpolation);
    }
}
