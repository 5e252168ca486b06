namespace Gloamcraft.Battle;

/// <summary>
/// Checks the targets of a cast. Each client sends the targets of its own casts, and a modified client could send any creep.
/// </summary>
public partial class Spell
{
    protected virtual int MostTargets =>
        IsSingleTarget || Settings!.ExtraTargetCondition != ExtraTargetSettings.All ? 1 : int.MaxValue;

    private static NFloat SingleTargetRadius =>
        SettingsProvider.DefaultProvider.GeneralBattleSettings!.SingleTargetSpellTargetRadius;

    /// <summary>
    /// Whether the cast reaches a creep at this position. Whether the type of creep is valid is checked elsewhere. Wizards
    /// belong to every lane.
    /// </summary>
    protected virtual bool Reaches(Creep creep, in Stand stand) => IsSingleTarget
        ? NVector2.Distance(stand.Position, CastPosition) < SingleTargetRadius
        : (creep is WizardCreep || stand.Position.Lane == CastPosition.Lane)
            && MathNFloat.Abs(stand.Position.x - CastPosition.x) <= SpellRadius + RadiusTolerance;

    /// <summary>
    /// Removes the creeps that the cast could not reach. A creep counts as reachable at its current position or at any
    /// position between the two ticks during which the cast was aimed. Duplicates are removed.
    /// </summary>
    public void KeepReachable(List<Creep> named, long firstTick, long lastTick)
    {
        var kept = 0;
        for (var i = 0; i < named.Count && kept < MostTargets; i++)
        {
            if (named.IndexOf(named[i], 0, kept) < 0 && ReachedBetween(named[i], firstTick, lastTick))
                named[kept++] = named[i];
        }
        named.RemoveRange(kept, named.Count - kept);
    }

    private bool ReachedBetween(Creep creep, long firstTick, long lastTick)
    {
        if (Reaches(creep, new Stand(creep)))
            return true;
        foreach (var stand in controller!.PositionHistory.Of(creep, firstTick, lastTick))
        {
            if (Reaches(creep, stand))
                return true;
        }

        return false;
    }
}
