namespace Gloamcraft.Battle;

/// <summary>
/// Revives units that died a short time ago. They appear at the caster's wizard, in the lane in which they died.
/// </summary>
public partial class ResurrectionSpell : Spell<ResurrectionSpellSettings>
{
    /// <summary>Units that are still alive are never affected.</summary>
    public override bool WouldHit(Creep creep) => false;

    public bool IsViableForResurrection(Creep creep, NFloat timeThreshold) =>
        TargetMask.IsSet(creep) && creep.TimeSinceDeath <= timeThreshold && !creep.IsIllusion && !creep.WasTransmuted
        && (!creep.IsBuilding || Settings.ResurrectBuildings);

    /// <summary>
    /// The candidates for the cast preview. The time limit is a second shorter here, because the cast itself takes time.
    /// </summary>
    public List<Creep> CreepsViableForResurrection(List<Creep>? listToUse)
    {
        listToUse ??= new List<Creep>();
        listToUse.Clear();
        var threshold = Settings.DeadTime - NFloat.One;
        var dead = controller!.BattleTracker.DeadStuff;
        for (var i = 0; i < dead.Count; i++)
        {
            if (IsViableForResurrection(dead[i], threshold))
                listToUse.Add(dead[i]);
        }

        return listToUse;
    }

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        var dead = controller!.BattleTracker.DeadStuff;
        var revived = controller.GetTempList<Creep>();
        for (var i = 0; i < dead.Count; i++)
        {
            if (IsViableForResurrection(dead[i], Settings.DeadTime) && Revive(dead[i]))
                revived.Add(dead[i]);
        }

        for (var i = 0; i < revived.Count; i++)
            dead.Remove(revived[i]);
    }

    private bool Revive(Creep creep)
    {
        var successor = SpawnCreep(creep.Type, new NVector2(MyWizardPosition.x, creep.Lane), creep.LevelInfo);
        if (successor == null)
            return false;
        successor.CurrentHealth = Settings.HealthAfterRevival;
        EventHappened(ViewEventType.TargedAdded, successor);
        return true;
    }
}

public partial class ResurrectionSpellSettings : SpellSettings<ResurrectionSpell>
{
    public NFloat HealthAfterRevival = 162;

    /// <summary>The time in seconds after its death during which a unit can be revived.</summary>
    public NFloat DeadTime = 6;

    public bool ResurrectBuildings;

    protected override void OnLevelChanged(LevelInfo level)
    {
        base.OnLevelChanged(level);
        HealthAfterRevival =
            SpellLevelUtil.GetValueForLevel(((ResurrectionSpellSettings)BaseSettings!).HealthAfterRevival, level);
    }

    protected override object CustomPlaceholder() => SpellLocalizationUtil.ToWholeString(HealthAfterRevival);

    protected override void CustomUpgradeDiff(List<LevelUpDiff> list, SpellSettings other)
    {
        AppendSeconds(list, LevelUpDiffKey.ResurrectionTimeLimit, DeadTime, DeadTime);
        Append(
            list, LevelUpDiffKey.HealthAfterRevival, HealthAfterRevival, ((ResurrectionSpellSettings)other).HealthAfterRevival);
    }
}
