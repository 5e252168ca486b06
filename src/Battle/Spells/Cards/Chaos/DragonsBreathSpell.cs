/*
 * Builds its chain of targets one hit at a time. When BounceSpell reports an arrival, the current
 * creep takes damage, the multiplier changes and one more creep is appended to targets, to which
 * the base class then advances.
 */
namespace Gloamcraft.Battle;

/// <summary>Flies from the caster's wizard from one creep to the next. Its strength changes with each hit.</summary>
public partial class DragonsBreathSpell : BounceSpell
{
    private Predicate<Creep>? canBeBurnt;

    public NFloat CurrentDamageMultiplier { get; private set; } = NFloat.One;

    public override NFloat CalculatePrimaryDamageToCreep(Creep creep) =>
        base.CalculatePrimaryDamageToCreep(creep) * CurrentDamageMultiplier;

    protected override void OnInitialized()
    {
        base.OnInitialized();
        Position = MyWizardPosition;
    }

    protected override void OnTargetReached()
    {
        if (CurrentTarget is { } target)
            DealPrimaryDamage(target);
        // The multiplier changes only after the damage, so the first hit has full strength: a
        // Multiplier of 0.5 gives hits of 1, 0.5 and 0.25.
        CurrentDamageMultiplier *= Settings.Multiplier;
        AddNewTarget();
    }

    private void AddNewTarget()
    {
        // At the limit nothing is appended, so the index runs past the list and the next act
        // deactivates the spell.
        if (targets.Count >= Settings.MaxTargetCount)
            return;
        if (NextPotentialTarget is { } next)
            targets.Add(next);
        else
            Deactivate();
    }

    private Creep? NextPotentialTarget => controller!.FindNearestCreepForSide(
        TargetMask, Position, targets, canBeBurnt ??= creep => !creep.IsSpellImmuneForSide(Owner));
}

public partial class DragonsBreathSpellSettings : BounceSpellSettings
{
    protected override Spell? InstantiateSpell() => new DragonsBreathSpell();

    protected override object CustomPlaceholder() => MaxTargetCount;
}
