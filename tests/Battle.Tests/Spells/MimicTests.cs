namespace Gloamcraft.Battle.Tests;

public class MimicTests : IDisposable
{
    private readonly SpellMechanics mechanics = new();
    private readonly WizardPlayer player;
    private readonly CardInfo mimic, other, strike, draw;

    public MimicTests()
    {
        player = mechanics.Simulator.LeftPlayer!;
        player.Mana = player.ManaTimer.MaxMana = 12;
        mimic = Deal(SpellType.Illusion_09_Mimic, new MimicSpellSettings { manaCost = 1, targets = 0 });
        other = Deal(SpellType.Illusion_09_Mimic, new MimicSpellSettings { manaCost = 1, targets = 0 });
        strike = Deal(
            SpellType.LavaRift,
            new LavaRiftSpellSettings
            {
                manaCost = 4,
                primaryDamage = new() { absoluteDamage = 9, Timing = SpellTiming.Instant },
            });
        draw = Deal(SpellType.Deck_DrawNextCard, new DrawNextCardSpellSettings { manaCost = 2 });
    }

    public void Dispose() => mechanics.Dispose();

    private CardInfo Deal(SpellType type, SpellSettings record)
    {
        var card = mechanics.Add(type, record, 1).CreateCard(player);
        player.Deck.CardList.Add(card);
        player.CardsInHand.Cards.Add(card);
        return card;
    }

    [Fact]
    public void Mimic_copies_the_last_card_that_its_player_played()
    {
        Assert.IsType<MimicCard>(mimic);
        var refused = mimic.CreateSpell(mechanics.At(0), null)!;
        Assert.Equal((false, "error_message_mimic_not_initialized"), (refused.CanBeCasted, refused.GetFailMessage()));
        player.CardsInHand.RemoveCardFromHand(draw, true);
        player.CardsInHand.RemoveCardFromHand(other, true);
        Assert.Same(mimic, mimic.CardInHandInfo);

        var shown = new List<object?>();
        ((MimicCard)mimic).ViewEvent.Subscribe(shown.Add);
        player.CardsInHand.RemoveCardFromHand(strike, true);
        Assert.Equal(
            (SpellType.LavaRift, 4, 4, "LavaRift"),
            (mimic.CardInHandInfo.SpellType, mimic.ManaCost, mimic.DisplayedManaCost, mimic.SpriteName));
        Assert.Equal([mimic.CardInHandInfo], shown);
        var enemy = mechanics.Right(0);
        mechanics.Simulator.Run();
        using (CurrentBattle.Enter(mechanics.Simulator))
            player.PlayCard(new SpellAction(new RemoteAction { cardIndex = 0, initialTargets = { enemy.InstanceId } }, player));
        mechanics.Simulator.Run();
        Assert.Equal((8, 11), (player.Mana, MathNFloat.RoundToInt(enemy.CurrentHealth)));
        Assert.Equal((false, "Illusion_09_Mimic"), (player.CardsInHand.Cards.Contains(mimic), mimic.SpriteName));
    }

    [Theory]
    [InlineData(CardRarity.Common, 8, "9")]
    [InlineData(CardRarity.Rare, 5, "6")]
    [InlineData(CardRarity.Epic, 2, "3")]
    [InlineData(CardRarity.Legendary, 2, null)]
    public void Mimic_copies_rarer_cards_at_lower_levels(CardRarity rarity, int level, string? shown)
    {
        var record = mimic.Settings!;
        record.LevelInfo = new LevelInfo(2);
        Assert.Equal(level, ((MimicCard)mimic).LevelToRarity(rarity));
        var row = record.BuildDiffDescriptions(record).Find(row => row.Key.ToString() == rarity + "Level");
        Assert.Equal(shown, row?.OldValue);
    }
}
