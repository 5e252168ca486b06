namespace Gloamcraft.Battle;

/// <summary>Heals the caster's wizard, even above its maximum health. After every second cast it heals less.</summary>
public partial class FortifySpell : Spell<FortifySpellSettings>
{
    public override NVector2 ViewPosition => NVector2.zero;

    public NFloat GetHealthIncrementValue(int earlierCasts)
    {
        var value = Settings.CastleHealthIncrease;
        for (var i = earlierCasts / 2; i > 0; i--)
            value *= Settings.SpellCastReductor;
        return value;
    }

    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        if (controller!.GetWizard(Owner) is { } wizard)
        {
            // The count already includes this cast.
            var earlierCasts = MyWizardPlayer == null ? 0 : NumOfTimesCasted(MyWizardPlayer) - 1;
            var health = wizard.CurrentHealth + GetHealthIncrementValue(earlierCasts);
            if (health > wizard.MaxHealth)
                wizard.MaxHealth = health;
            wizard.CurrentHealth = health;
        }
        Deactivate();
    }
}

public partial class FortifySpellSettings : SpellSettings<FortifySpell>
{
    public NFloat CastleHealthIncrease = 1251;
    public NFloat SpellCastReductor = 0.7f;

    protected override void OnLevelChanged(LevelInfo level)
    {
        base.OnLevelChanged(level);
        CastleHealthIncrease = SpellLevelUtil.GetValueForLevel(((FortifySpellSettings)BaseSettings!).CastleHealthIncrease, level);
    }

    protected override void CustomUpgradeDiff(List<LevelUpDiff> list, SpellSettings other)
    {
        base.CustomUpgradeDiff(list, other);
        list.Add(
            LevelUpDiff.Int(
                LevelUpDiffKey.CastleHealth, CastleHealthIncrease, ((FortifySpellSettings)other).CastleHealthIncrease));
    }
}
