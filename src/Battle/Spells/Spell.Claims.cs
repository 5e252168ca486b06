namespace Gloamcraft.Battle;

/// <summary>Whom a cast may take. Each player's game names the targets of its casts, and a changed one names anybody.</summary>
public partial class Spell
{
    protected virtual int MostTargets =>
        IsSingleTarget || Settings!.ExtraTargetCondition != ExtraTargetSettings.All ? 1 : int.MaxValue;

    private static NFloat SingleTargetRadius =>
        SettingsProvider.DefaultProvider.GeneralBattleSettings!.SingleTargetSpellTargetRadius;

    /// <summary>Whether the cast takes who stands there, if it takes such a creep at all. Wizards stand in every lane.</summary>
    protected virtual bool Reaches(Creep creep, in Stand stand) => IsSingleTarget
        ? NVector2.Distance(stand.Position, CastPosition) < SingleTargetRadius
        : (creep is WizardCreep || stand.Position.Lane == CastPosition.Lane)
            && MathNFloat.Abs(stand.Position.x - CastPosition.x) <= SpellRadius + RadiusTolerance;

    /// <summary>
    /// Leaves of the named creeps those that the cast reaches, where they are now or were between two ticks, in which it was
    /// aimed. Each counts once.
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
