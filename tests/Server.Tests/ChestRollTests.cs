using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

public sealed class ChestRollTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Chest_contents_match_their_description_in_every_arena(bool ownsAllCards)
    {
        using var world = new TestWorld(options => options with { MakesVeterans = ownsAllCards });
        var ann = world.Join("ann");
        var chests = from type in Enum.GetValues<ChestType>()
                     where TestWorld.Mechanics.GetChestContentSettings(type) != null
                     from arena in Enumerable.Range(1, 5)
                     from attempt in Enumerable.Range(0, 10)
                     select Chests.Describe(TestWorld.Mechanics, type, arena);
        Assert.NotEmpty(chests);
        foreach (var chest in chests)
            ann.Change(player => Check(player, chest));
    }

    private static void Check(Player player, ChestInfo chest)
    {
        var owned = player.State.cards.Count;
        var gold = player.Wallet.softCurrency;
        var rewards = player.OpenChest(chest);
        var stacks = rewards.Where(reward => reward.type == RewardType.Spell)
            .Select(reward => (Card: SpellTypeUtil.SpellSettings((SpellType)reward.spellType)!, Copies: reward.spellCount))
            .ToList();
        int Copies(Func<CardRarity, bool> which) => stacks.Where(stack => which(stack.Card.Rarity)).Sum(stack => stack.Copies);
        Assert.Equal(chest.cardCount, Copies(_ => true));
        Assert.InRange(Copies(rarity => rarity >= CardRarity.Epic), chest.minimumEpics, chest.cardCount);
        Assert.InRange(Copies(rarity => rarity == CardRarity.Rare), chest.minimumRares, chest.cardCount);
        Assert.InRange(stacks.Count, 1, player.Transaction.Mechanics.GetChestContentSettings(chest.type)!.MaxNumberOfSlots);
        Assert.InRange(player.Wallet.softCurrency - gold, chest.minGold, chest.maxGold);
        Assert.InRange(player.State.cards.Count - owned, 0, chest.minimumEpics > 0 || Chests.IsGuildChest(chest.type) ? 2 : 1);
        Assert.All(stacks, stack => Assert.True(stack.Card.AvailableToUser && stack.Card.AvailableFromLevel <= chest.level));
        player.Transaction.Refuse();
    }
}
