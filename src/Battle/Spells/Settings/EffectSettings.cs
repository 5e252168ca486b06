namespace Gloamcraft.Battle;

/// <summary>
/// The settings of a card with separate settings for its effect. The type number of the effect is ten times that of the card.
/// </summary>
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

/// <summary>The settings of an effect. It has the same picture as the card it belongs to.</summary>
public abstract partial class EffectSpellSettings<T> : SpellSettings where T : SpellSettings
{
    public virtual SpellType MainSpell => (SpellType)((int)SpellType / 10);

    public T? MainSettings => (T?)SettingsProvider.DefaultProvider.SpellSettingFor(MainSpell, LevelInfo);

    public override string SpriteName => MainSettings?.SpriteName ?? base.SpriteName;
}
