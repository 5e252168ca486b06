namespace Gloamcraft.Battle;

/// <summary>The target becomes stronger at every tick and dies at the end.</summary>
public partial class PowerOverwhelmingSpell : Spell<PowerOverwhelmingSpellSettings>
{
    private static readonly NFloat TargetScaleModifier = 0.33f;

    /// <summary>True during the last seconds, before the target explodes.</summary>
    public bool Overwhelmed => TimeSinceInitialization >= duration - Settings.ExplosionPreparation;

    protected override void OnTimerTick()
    {
        base.OnTimerTick();
        AddStack(1);
    }

    protected override void OnModify(Creep creep)
    {
        NFloat attack = Settings.AttackIncrease, gained = stack * attack;
        creep.ModifyAttackDamage(StatModifier.AbsoluteIncrease(gained));
        creep.ModifyMaxHealth(StatModifier.AbsoluteIncrease(stack * Settings.HealthIncrease));
        var whole = attack * DurationSettings!.TicksDuringLifetime;
        if (whole == NFloat.Zero)
            return;
        creep.ModifyTargetScale(
            StatModifier.RelativeIncrease(MathNFloat.Min(2 * gained / whole, NFloat.One) * TargetScaleModifier));
    }

    protected override void OnDurationEnded()
    {
        base.OnDurationEnded();
        SingleTarget?.Kill(this);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        EventHappened(Overwhelmed ? "Explosion" : "Interrupt", null);
    }
}

public partial class PowerOverwhelmingSpellSettings : SpellSettings<PowerOverwhelmingSpell>
{
    /// <summary>The number of seconds before the end during which the coming explosion is visible.</summary>
    public float explosionPreparation;

    public NFloat ExplosionPreparation => explosionPreparation;
}
