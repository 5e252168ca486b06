namespace Gloamcraft.Battle;

/// <summary>The spell of a mimic that has not copied a card yet. It cannot be cast.</summary>
public partial class MimicSpell : Spell<MimicSpellSettings>
{
    public override bool CanBeCasted => false;
    public override string? CustomFailMessage => BattleTexts.Get("error_message_mimic_not_initialized");
}

public partial class MimicSpellSettings : SpellSettings<MimicSpell>
{
    public override CardInfo CreateCard(WizardPlayer? wizard) => new MimicCard(this, wizard);

    protected override void CustomUpgradeDiff(List<LevelUpDiff> list, SpellSettings other)
    {
        base.CustomUpgradeDiff(list, other);
        Append(LevelUpDiffKey.CommonLevel, CardRarity.Common);
        Append(LevelUpDiffKey.RareLevel, CardRarity.Rare);
        Append(LevelUpDiffKey.EpicLevel, CardRarity.Epic);

        void Append(LevelUpDiffKey key, CardRarity rarity) => AppendLevel(
            list, key, rarity, MimicCard.LevelToRarity(rarity, Level), MimicCard.LevelToRarity(rarity, other.Level));
    }
}
