using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Draws the contents of one chest. They always include what the chest's description promises.</summary>
internal sealed class ChestRoll(Player player, ChestInfo chest, ChestContentSettings contents)
{
    private const int LegendaryArena = 3, EpicStacksPerLegendary = 10;
    private const int CardsPerSmallItem = 2;
    private const int MediumItemArena = 2, CardsPerMediumItem = 5;
    private const int LargeItemArena = 4, CardsPerLargeItem = 20;

    private readonly Random random = player.Transaction.Random;
    private readonly List<SpellSettings> cards = Cards.Obtainable(player.Transaction.Mechanics, Math.Max(1, chest.level));
    private readonly Dictionary<SpellType, int> drawn = [];

    public List<Reward> Roll()
    {
        foreach (var (rarity, copies) in Stacks())
            Draw(rarity, copies);
        var itemClass = ItemClass();
        return
        [
            Rewards.Gold(random.Next(chest.minGold, chest.maxGold + 1)),
            Rewards.Gems(contents.GemsLevelMultiplier * Chests.FactorOf(chest.type, chest.level)),
            Rewards.Items(itemClass, UpgradeCurrencyTier.Small, chest.cardCount / CardsPerSmallItem),
            Rewards.Items(
                itemClass, UpgradeCurrencyTier.Medium, chest.level >= MediumItemArena ? chest.cardCount / CardsPerMediumItem : 0),
            Rewards.Items(
                itemClass, UpgradeCurrencyTier.Large, chest.level >= LargeItemArena ? chest.cardCount / CardsPerLargeItem : 0),
            // The client reveals the rewards in this order, so the rarest cards come last.
            .. cards.Where(card => drawn.ContainsKey(card.SpellType)).OrderBy(card => card.Rarity)
                .Select(card => Rewards.Cards(card.SpellType, drawn[card.SpellType])),
        ];
    }

    /// <summary>
    /// Draws the class of one of the player's cards, because some classes are needed by far more cards than others.
    /// </summary>
    private UpgradeCurrencyClass ItemClass()
    {
        var needed = cards.FindAll(card => !card.IsSpell && !IsNew(card.SpellType)).ConvertAll(card => card.UpgradeClass);
        return random.OneOf(needed.Count > 0 ? needed : [.. Rewards.ItemClasses]);
    }

    /// <summary>The rarest cards come first, so that they are the first to use up the limit of new cards.</summary>
    private IEnumerable<(CardRarity Rarity, int Copies)> Stacks()
    {
        var epics = Math.Min(chest.cardCount, Math.Max(chest.minimumEpics, Hits(contents.BaselineEpicProbability)));
        var rares = Math.Min(chest.cardCount - epics, Math.Max(chest.minimumRares, Hits(contents.BaselineRareProbability)));
        var commons = chest.cardCount - epics - rares;
        var free = Math.Max(1, contents.MaxNumberOfSlots) - Math.Sign(epics) - Math.Sign(rares);
        if (free < 1 && commons > 0)
        {
            // There are too few slots for three rarities. Rare cards that were not promised become common ones.
            (commons, rares) = rares > 0 && chest.minimumRares == 0 ? (commons + rares, 0) : (commons, rares);
            free = 1;
        }
        if (epics > 0 && chest.level >= LegendaryArena && random.Next(EpicStacksPerLegendary) == 0)
        {
            yield return (CardRarity.Legendary, 1);
            commons += epics - 1;
        }
        else if (epics > 0)
        {
            yield return (CardRarity.Epic, epics);
        }
        if (rares > 0)
            yield return (CardRarity.Rare, rares);
        for (free = Math.Min(Math.Max(free, 1), commons); free > 0; free--)
        {
            var copies = free == 1 ? commons : random.Next(1, commons / free + 1);
            commons -= copies;
            yield return (CardRarity.Common, copies);
        }
    }

    private int Hits(float chance) => Enumerable.Range(0, chest.cardCount).Count(_ => random.NextSingle() < chance);

    private void Draw(CardRarity rarity, int copies)
    {
        var rules = player.Transaction.Mechanics.ChestSettings ?? new();
        var mostNew = Chests.IsGuildChest(chest.type) ? rules.MaxNewUniquesPerClanChest : rules.MaxNewUniquesPerChest;
        var owesNewRare = rarity > CardRarity.Rare && chest.minimumRares > 0
            && cards.TrueForAll(card => card.Rarity != CardRarity.Rare || IsNew(card.SpellType));
        var mayBeNew = drawn.Keys.Count(IsNew) + (owesNewRare ? 1 : 0) < mostNew;
        var ofRarity = cards.Where(card => card.Rarity == rarity).Select(card => card.SpellType).ToList();
        var allowed = ofRarity.FindAll(card => mayBeNew || !IsNew(card) || drawn.ContainsKey(card));
        // A promised rarity is given even if that exceeds the limit of new cards.
        var isPromised = rarity == CardRarity.Rare && chest.minimumRares > 0
            || rarity == CardRarity.Epic && chest.minimumEpics > 0;
        var choice = new[] { allowed.FindAll(card => !drawn.ContainsKey(card)), allowed, isPromised ? ofRarity : [] }
            .FirstOrDefault(list => list.Count > 0);
        if (choice != null)
        {
            var card = choice[random.Next(choice.Count)];
            drawn[card] = drawn.GetValueOrDefault(card) + copies;
        }
        else if (rarity > CardRarity.Common)
        {
            Draw(rarity - 1, copies);
        }
    }

    private bool IsNew(SpellType card) => player.Card((int)card) == null;
}
