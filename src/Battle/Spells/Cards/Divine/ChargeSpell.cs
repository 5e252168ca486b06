namespace Gloamcraft.Battle;

/// <summary>Its targets run at their enemies. The first impact strikes everyone around it and ends the spell.</summary>
public partial class ChargeSpell : Spell<ChargeSpellSettings>
{
    public override CreepAction? TryGetAction(Creep creep)
    {
        if (!creep.CanMove)
            return null;
        var charge = ChargeAction.ChargeAtClosestEnemy(creep, Settings.WalkMultiplier, false);
        if (charge.Target == null)
            return GiveUp(charge, creep);
        if (charge.HitObject is not { } hit)
            return charge;
        Strike(creep, creep.Position + (hit.Position - creep.Position).normalized * creep.Size);
        Deactivate();
        return GiveUp(charge, creep);
    }

    public Creep? GetTarget(Creep creep) => controller!.FindNearestOpponent(creep, false);

    /// <summary>A share of the charging creep's own blow.</summary>
    public void DealDamage(Creep charging, Creep struck) => struck.TakeDamageRaw(
        this, struck.ModifyReceivedDamage(this, charging.AttackDamage * PrimaryPercentageDamage), null);

    protected override void OnModify(Creep creep)
    {
        base.OnModify(creep);
        creep.ApplyCanSeeInvisibleMinions();
    }

    private void Strike(Creep charging, NVector2 impact)
    {
        var creeps = controller!.FindCreepsInLane(impact, SpellRadius, AffectedMask);
        for (var i = 0; i < creeps.Count; i++)
        {
            DealDamage(charging, creeps[i]);
            FanOutCreep(creeps[i], impact, true);
        }
    }

    // A running action is released by whichever takes its place.
    private static CreepAction? GiveUp(ChargeAction charge, Creep creep)
    {
        if (charge != creep.CurrentAction)
            charge.Release();
        return null;
    }
}

public partial class ChargeSpellSettings : SpellSettings<ChargeSpell>
{
    /// <summary>The speed of a charge, in walking speeds.</summary>
    public float WalkMultiplier = 4;
}
