namespace Gloamcraft.Battle;

/// <summary>The spell of a mimic that has not copied a card yet. It cannot be cast.</summary>
public partial class MimicSpell : Spell<MimicSpellSettings>
{
    public override bool CanBeCasted => false;
    public override string? CustomFailMessage => BattleTexts.Get("error_message_mimic_not_initialized");
}

public partial class MimicSpellSettings : SpellSettings<MimicSpell>
{
    // The number of levels above its own at which a mimic copies a card. Levels count from 1 here, as players see them.
    private const int ForCommon = 7, ForRare = 4, ForEpic = 1;

    public override CardInfo CreateCard(WizardPlayer? wizard) => new MimicCard(this, wizard);

    protected override void CustomUpgradeDiff(List<LevelUpDiff> list, SpellSettings other)
    {
        base.CustomUpgradeDiff(list, other);
        list.Add(LevelUpDiff.Int(LevelUpDiffKey.CommonLevel, Level + ForCommon, other.Level + ForCommon));
        list.Add(LevelUpDiff.Int(LevelUpDiffKey.RareLevel, Level + ForRare, other.Level + ForRare));
        list.Add(LevelUpDiff.Int(LevelUpDiffKey.EpicLevel, Level + ForEpic, other.Level + ForEpic));
    }
}
