namespace Gloamcraft.Battle;

/// <summary>The target grows with each card that its caster plays within a limited time after this one.</summary>
public partial class ManaAddictSpell : Spell<ManaAddictSpellSettings>
{
    private bool buffingActive;

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        buffingActive = true;
        AddStack(1);
    }

    public override void OnCardPlayed(CardInfo card)
    {
        if (TimeSinceInitialization > Settings.BuffingTimeCap || card.Owner != Owner || card == Parent)
            return;
        AddStack(1);
        EventHappened(ViewEventType.CardPlayed, null);
    }

    protected override void OnEveryAct(NFloat dT)
    {
        base.OnEveryAct(dT);
        if (!buffingActive || TimeSinceInitialization <= Settings.BuffingTimeCap)
            return;
        buffingActive = false;
        EventHappened(ViewEventType.End, null);
    }

    protected override void OnModify(Creep creep)
    {
        creep.ModifyAttackDamage(StatModifier.AbsoluteIncrease(Settings.AttackIncrease * stack));
        creep.ModifyMaxHealth(StatModifier.AbsoluteIncrease(Settings.HealthIncrease * stack));
        creep.ModifyTargetScale(StatModifier.AbsoluteIncrease(Settings.SizeIncrease * stack));
    }
}

public partial class ManaAddictSpellSettings : SpellSettings<ManaAddictSpell>
{
    /// <summary>The size increase per card.</summary>
    public float sizeIncreaseModifier;

    /// <summary>The number of seconds after the cast during which played cards count.</summary>
    public float buffingTimeCap;

    public float SizeIncrease => sizeIncreaseModifier;
    public float BuffingTimeCap => buffingTimeCap;

    protected override object CustomPlaceholder() => SpellLocalizationUtil.ToDurationString(BuffingTimeCap);

    public override string BuffDescription(Spell spell, string rawText) =>
        BuffString.SwapPlaceholders(attackIncrease * spell.Stack, healthIncrease * spell.Stack);
}
