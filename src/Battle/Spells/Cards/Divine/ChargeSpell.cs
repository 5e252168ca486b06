namespace Gloamcraft.Battle;

/// <summary>The targets charge at their enemies. The first impact hits everyone around it and ends the spell.</summary>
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

    /// <summary>Deals a share of the charging creep's own attack damage.</summary>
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

    // The running action must not be released here. The action that replaces it does that.
    private static CreepAction? GiveUp(ChargeAction charge, Creep creep)
    {
        if (charge != creep.CurrentAction)
            charge.Release();
        return null;
    }
}

public partial class ChargeSpellSettings : SpellSettings<ChargeSpell>
{
    /// <summary>The speed of the charge as a multiple of the walking speed.</summary>
    public float WalkMultiplier = 4;
}
