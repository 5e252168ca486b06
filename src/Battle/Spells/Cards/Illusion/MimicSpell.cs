namespace Gloamcraft.Battle;

/// <summary>What a mimic is before it has seen a card: nothing that could be cast.</summary>
public partial class MimicSpell : Spell<MimicSpellSettings>
{
    public override bool CanBeCasted => false;
    public override string? CustomFailMessage => BattleTexts.Get("error_message_mimic_not_initialized");
}

public partial class MimicSpellSettings : SpellSettings<MimicSpell>
{
    // How far above its own level a mimic copies, counted from 1 as players see levels.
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
