namespace Gloamcraft.Battle;

/// <summary>Strikes a chain of creeps, one at each tick of its timer.</summary>
public partial class ChainLightningSpell : Spell<ChainLightningSpellSettings>, ILinkedSpell
{
    private int currentTargetIndex;

    public List<NVector2>? LinkedPositions
    {
        get
        {
            if (targets.Count == 0)
                return null;
            var positions = new List<NVector2> { MyWizardPosition };
            foreach (var target in targets)
                positions.Add(target.Position);
            return positions;
        }
    }

    public NFloat LastPositionCircleRadius => NFloat.Zero;

    protected override int MostTargets => Settings.JumpCount;

    // The creeps that formed the chain may have died since the cast, so only the maximum length of the chain is checked.
    protected override bool Reaches(Creep creep, in Stand stand) =>
        NVector2.Distance(stand.Position, CastPosition) < (NFloat)Settings.JumpRadius * Settings.JumpCount;

    protected override void RecalculateTargets(List<Creep> list) =>
        controller!.FindCreepsInChain(CastPosition, TargetMask, Settings.JumpCount, list, Settings.JumpRadius, TargetRule);

    protected override void OnTimerTick()
    {
        base.OnTimerTick();
        if (currentTargetIndex >= targets.Count)
            return;
        var struck = targets[currentTargetIndex];
        DealPrimaryDamage(struck);
        var last = currentTargetIndex == targets.Count - 1 && !Prolong(struck);
        if (last)
        {
            Deactivate();
            StunSpell.StunCreep(struck, StunCreepsOnSpellEndedDuration, this);
        }
        EventHappened(ViewEventType.TargetReached, last);
        currentTargetIndex++;
    }

    // Another creep may have come into range since the chain was created.
    private bool Prolong(Creep end)
    {
        if (targets.Count >= Settings.JumpCount)
            return false;
        if (controller!.FindNearestCreep(end.Position, Settings.JumpRadius, TargetRule, targets) is not { } next)
            return false;
        targets.Add(next);
        return true;
    }
}

public partial class ChainLightningSpellSettings : SpellSettings<ChainLightningSpell>
{
    /// <summary>The maximum distance from the cast position to the first creep, and from each creep to the next.</summary>
    public float JumpRadius = 1;

    /// <summary>The maximum number of creeps that are hit.</summary>
    public int JumpCount = 3;
}
