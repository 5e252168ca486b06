namespace Gloamcraft.Battle;

/// <summary>Strikes a chain of creeps, one with each tick of its timer.</summary>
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

    // The links between them may have died since.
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

    // Somebody may have come near since the chain was made.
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
    /// <summary>From the cast position to the first creep, and from each to the next.</summary>
    public float JumpRadius = 1;

    /// <summary>The most creeps that one lightning strikes.</summary>
    public int JumpCount = 3;
}
