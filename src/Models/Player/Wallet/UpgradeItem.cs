using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>A number of upgrade items of one kind, either in the wallet or as a price.</summary>
public class UpgradeItem(UpgradeCurrencyClass itemClass, UpgradeCurrencyTier tier, int amount = 0) : UserResource(amount)
{
    public UpgradeItem(UpgradeCurrency items) : this(items.upgradeClass, items.tier, items.amount)
    {
    }

    public UpgradeCurrencyClass ItemClass => itemClass;
    public UpgradeCurrencyTier Tier => tier;
    public override string ResourceKey => $"resource_name_{itemClass}_{tier}";

    public override string ToString() => $"{itemClass} {tier} {Amount}";
}

/// <summary>The copies that an upgrade costs. They are shown next to the upgrade items.</summary>
public record UpgradeItemCard(int Amount, SpellDefinition SpellDefinition)
{
    public const string SpriteName = "ui_icon_cards";
}
