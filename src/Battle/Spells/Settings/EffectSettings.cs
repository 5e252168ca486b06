namespace Gloamcraft.Battle;

/// <summary>The record of a card with a second record for its effect, whose card type is ten times its own.</summary>
public partial class SpellSettingsWithEffect : SpellSettings
{
    public virtual SpellSettings? EffectSettings =>
        SettingsProvider.DefaultProvider.SpellSettingFor((SpellType)((int)SpellType * 10), LevelInfo);

    protected override void CustomUpgradeDiff(List<LevelUpDiff> list, SpellSettings other)
    {
        base.CustomUpgradeDiff(list, other);
        EffectSettings?.BuildDiffDescriptions(((SpellSettingsWithEffect)other).EffectSettings, list);
    }
}

/// <summary>The record of an effect, which looks like the card it belongs to.</summary>
public abstract partial class EffectSpellSettings<T> : SpellSettings where T : SpellSettings
{
    public virtual SpellType MainSpell => (SpellType)((int)SpellType / 10);

    public T? MainSettings => (T?)SettingsProvider.DefaultProvider.SpellSettingFor(MainSpell, LevelInfo);

    public override string SpriteName => MainSettings?.SpriteName ?? base.SpriteName;
}
