namespace Gloamcraft.Battle.Tests;

/// <summary>Records for cards and units, and a battle between two wizards that uses them.</summary>
internal sealed class SpellMechanics : TestMechanics, IDisposable
{
    private readonly Dictionary<SpellType, SpellSettings> spells = new();

    public SpellMechanics()
    {
        UseOnThisThread(this);
        Add(SpellType.CommonEffect_00_Stun, new StunSpellSettings
        {
            targets = SettingsTargets.YourOwn | SettingsTargets.Enemy,
            isBuffSpell = true,
            stunCreeps = true,
            isSingleTargetSpell = true,
        }, 1);
        Simulator = TestBattle.WithWizards();
    }

    public BattleSimulator Simulator { get; }

    public BattleLogicController Battle => Simulator.Controller;

    public void Dispose() => UseOnThisThread(null);

    /// <summary>Adds the record of a card. A duration of 0 means that the spell has none.</summary>
    public T Add<T>(SpellType type, T record, float duration) where T : SpellSettings
    {
        record.SpellType = type;
        record.durationSettings ??= new SpellDurationSettings { hasDuration = duration > 0, totalDuration = duration };
        spells[type] = record;
        return record;
    }

    protected override SpellSettings? GetSpellSettings(SpellType type, LevelInfo level) => spells.GetValueOrDefault(type);

    public Creep Left(NFloat x, UnitType type = UnitType.Melee, int lane = 0) =>
        Simulator.Place(type, CreepOwner.LeftPlayer, x, lane);

    public Creep Right(NFloat x, UnitType type = UnitType.Melee, int lane = 0) =>
        Simulator.Place(type, CreepOwner.RightPlayer, x, lane);

    public NVector2 At(NFloat x, int lane = 0) => new(x, Battle.AllLanes[lane + 1]);

    /// <summary>Casts a spell, for the left player unless another owner is given.</summary>
    public Spell Cast(SpellType type, NFloat x, int lane = 0, CreepOwner owner = CreepOwner.LeftPlayer)
    {
        using var current = CurrentBattle.Enter(Simulator);
        return Battle.CastSpell(type, LevelInfo.NoUpgrades, At(x, lane), owner, null, null)!;
    }
}

/// <summary>Logs the events of its life, each with the number of its updates so far.</summary>
internal sealed class RecordingSpell : Spell
{
    public readonly List<string> Log = new();
    public int Acts;

    protected override void OnAct(NFloat dT)
    {
        Acts++;
        base.OnAct(dT);
    }

    protected override void OnTimerTick() => Note("tick");

    protected override void OnPreparationEnded() => Note("prepared");

    protected override void OnDurationEnded() => Note("over");

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        Note("end");
    }

    protected override void OnTargetAdded(Creep creep) => Note("in");

    protected override void OnTargetExit(Creep creep) => Note("out");

    private void Note(string what) => Log.Add(Acts + what);
}

internal sealed class RecordingSpellSettings : SpellSettings
{
    protected override Spell InstantiateSpell() => new RecordingSpell();
}
