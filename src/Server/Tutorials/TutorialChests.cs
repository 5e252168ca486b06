using System.Linq;
using System.Text.Json.Serialization;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>The chests of the tutorial battles. Their contents are drawn when they are won.</summary>
internal static class TutorialChests
{
    /// <summary>
    /// Puts the chest into a free slot. If there is none, its contents are added to another tutorial chest, because a beginner
    /// needs all of these cards.
    /// </summary>
    public static void Add(Player player, TutorialBattle battle)
    {
        var contents = player.Record<ChestContents>().BySlot;
        var chest = battle.CreateWinChestInfo(player.Info.arenaLevel, 0);
        chest.state = player.Transaction.Mechanics.StateWhenWon(chest.type);
        if (ChestSlots.Add(player, chest) is { } added)
            contents[added.slot] = [];
        if (player.State.chests.FindLast(other => contents.ContainsKey(other.slot)) is { } last)
            contents[last.slot].AddRange(Roll(player, battle.TutorialReward));
    }

    /// <summary>Grants the contents of the tutorial chest in the slot. Returns null for any other chest.</summary>
    public static List<Reward>? Open(Player player, int slot) =>
        player.Record<ChestContents>().BySlot.Remove(slot, out var contents) ? player.Grant(contents) : null;

    public static List<Reward> Roll(Player player, TutorialReward reward)
    {
        var drawn = Enumerable.Range(0, reward.RandomCardReward.NumOfRewards)
            .Select(_ => player.Transaction.Random.OneOf(reward.RandomCardReward.SpellRewards));
        return
        [
            Rewards.Gold(reward.ChestSoftCurrency),
            Rewards.Gems(reward.ChestHardCurrency),
            .. reward.SpellRewards.Concat(drawn).Select(cards => Rewards.Cards(cards.SpellType, cards.NumberOfCards)),
            .. reward.UpgradeCurrencyRewards.Select(
                items => Rewards.Items(items.UpgradeCurrencyClass, items.UpgradeCurrencyTier, items.Amount)),
        ];
    }

    [StoredAs("TutorialChests.Packed")]
    private sealed class ChestContents
    {
        [JsonPropertyName("BySlot")] public Dictionary<int, List<Reward>> BySlot = [];
    }
}
