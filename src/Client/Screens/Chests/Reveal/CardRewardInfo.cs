using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The contents of a reward card: copies of a card, or upgrade items.</summary>
public sealed class CardRewardInfo
{
    public CardRewardInfo(Reward reward)
    {
        Reward = reward;
        if (reward is { type: RewardType.UpgradeItem, upgradeCurrency: { } items })
        {
            UpgradeItem = items;
            Count = items.amount;
            EffectRarity = CardRarity.Common;
            Title = TitleOf(items);
            Texture = CardResources.UpgradeItemTexture(new UpgradeItem(items));
            return;
        }
        if (reward.type != RewardType.Spell)
            throw new ArgumentException($"{reward.type} can not be handled by OrbOpeningCard");

        var owned = CardModel.Instance.GetSpellDefintion((SpellType)reward.spellType);
        IsNewCard = owned == null;
        SpellDefinition = owned ?? SpellTypeUtil.GetBaseSpellDefinition((SpellType)reward.spellType);
        var settings = SpellDefinition.SpellSettings!;
        Count = reward.spellCount;
        EffectRarity = settings.Rarity;
        Title = settings.Title;
        Texture = CardResources.SpellTexture(settings);
    }

    public Reward Reward { get; }

    /// <summary>The owned card, or the default one for its type. Null for upgrade items.</summary>
    public SpellDefinition? SpellDefinition { get; }

    public UpgradeCurrency? UpgradeItem { get; }
    public Texture? Texture { get; }
    public string Title { get; }
    public CardRarity EffectRarity { get; }
    public int Count { get; }
    public bool IsNewCard { get; }

    private static string TitleOf(UpgradeCurrency items) =>
        NLocalization.Get($"upgradeItem_{items.upgradeClass}_{items.tier}") is { Length: > 0 } title
            ? title
            : $"{items.upgradeClass} {items.tier}";
}
