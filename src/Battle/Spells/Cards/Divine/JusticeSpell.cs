namespace Gloamcraft.Battle;

/// <summary>Stores the damage that its target takes and then deals a share of it once to the creeps around the target.</summary>
public partial class JusticeSpell : Spell<JusticeSpellSettings>
{
    private static readonly (NFloat Damage, string Event)[] Thresholds =
        [(100, "Damage100"), (200, "Damage200"), (300, "Damage300"), (400, "Damage400")];

    [Streamed] private NFloat orbDamage;
    private bool exploded;

    public override void OnDamageApplied(BaseBattleObject? damageSource, Creep target, NFloat damage)
    {
        if (Settings.OnlyPhysicalDamage && damageSource is Spell)
            return;
        var old = orbDamage;
        orbDamage += damage;
        EventHappened("Hit", null);
        foreach (var threshold in Thresholds)
        {
            if (old >= threshold.Damage || orbDamage < threshold.Damage)
                continue;
            EventHappened(threshold.Event, null);
            return;
        }
    }

    public override void OnCreepDied(Creep creep)
    {
        base.OnCreepDied(creep);
        Explode();
    }

    protected override void OnDurationEnded()
    {
        base.OnDurationEnded();
        Explode();
    }

    public void Explode()
    {
        if (exploded)
            return;
        if (SingleTarget is { } carrier)
            Strike(carrier);
        EventHappened("Explode", null);
        exploded = true;
    }

    private void Strike(Creep carrier)
    {
        var creeps = controller!.FindCreepsInLane(carrier.Position, Settings.SpellRadius + carrier.Size, AffectedMask);
        var damage = orbDamage * Settings.PrimaryDamage.PercentDamage;
        for (var i = 0; i < creeps.Count; i++)
            creeps[i].TakeDamageRaw(carrier, creeps[i].ModifyReceivedDamage(carrier, damage), null);
    }
}

public partial class JusticeSpellSettings : SpellSettings<JusticeSpell>
{
    /// <summary>If set, damage from spells is not stored.</summary>
    public bool OnlyPhysicalDamage;
}
