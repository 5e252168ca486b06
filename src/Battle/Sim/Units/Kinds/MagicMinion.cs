/*
 * Counts its allies once, on its first act, and turns the count into bonuses to damage, health and
 * size. OnFirstAct stores the results and ResetModifiers applies them anew after each reset.
 * Allies that die or arrive later therefore change nothing.
 */
namespace Gloamcraft.Battle;

/// <summary>Grows with the number of allies on the field at its first update.</summary>
public partial class MagicMinion : Minion
{
    public NFloat AttackDamageIncrease;
    public NFloat HealthIncrease;
    [Streamed] public List<Creep> FriendlyUnits = new();
    [Streamed] public int NumberOfFriendlyUnits;

    public List<Creep> GetAffectedCreeps()
    {
        var allies = new List<Creep>();
        var creeps = controller!.AllCreeps;
        for (var i = 0; i < creeps.Count; i++)
        {
            // Leaves out wizardly units, inactive ones and the unit itself.
            if (creeps[i] is { IsActive: true, IsWizardly: false } creep && creep.Owner == Owner && creep != this)
                allies.Add(creep);
        }

        return allies;
    }

    public void FireProjectiles(List<Creep> creeps)
    {
        // Keeps the given list itself, not a copy, and sets it before the event so that a handler
        // can read it.
        FriendlyUnits = creeps;
        EventHappened(ViewEventType.CollectSouls, this);
    }

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        var allies = GetAffectedCreeps();
        NumberOfFriendlyUnits = allies.Count;
        // With 4 allies and a stat of 3 the increase is 12.
        AttackDamageIncrease = NumberOfFriendlyUnits * GetStat(LevelUpDiffKey.DamageIncresePerUnit);
        HealthIncrease = NumberOfFriendlyUnits * GetStat(LevelUpDiffKey.HealthIncreasePerUnit);
        FireProjectiles(allies);
    }

    public override void ResetModifiers()
    {
        // Until the first act the count and both increases are zero, so the lines below change
        // nothing.
        base.ResetModifiers();
        ModifyAttackDamage(StatModifier.AbsoluteIncrease(AttackDamageIncrease));
        ModifyMaxHealth(StatModifier.AbsoluteIncrease(HealthIncrease));
        ModifyTargetScale(StatModifier.RelativeIncrease(NumberOfFriendlyUnits * GetStat(LevelUpDiffKey.ScaleModifier)));
    }
}
