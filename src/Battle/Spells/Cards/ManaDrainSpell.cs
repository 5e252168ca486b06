namespace Gloamcraft.Battle;

/// <summary>Gives its caster mana for every target.</summary>
public partial class ManaDrainSpell : Spell<ManaDrainSpellSettings>
{
    protected override void OnTimerTick()
    {
        base.OnTimerTick();
        for (var i = 0; i < targets.Count; i++)
            targets[i].GiveMana(Settings.ManaPerSecond, Owner);
    }
}

public partial class ManaDrainSpellSettings : SpellSettings<ManaDrainSpell>
{
    /// <summary>The mana per target and timer tick.</summary>
    public int ManaPerSecond;

    protected override object CustomPlaceholder() => ManaPerSecond;
}
