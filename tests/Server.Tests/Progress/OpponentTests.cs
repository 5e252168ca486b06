using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

public sealed class OpponentTests : IDisposable
{
    private readonly TestWorld world = new();
    private readonly TestPlayer ann;

    public OpponentTests() => ann = world.Join("ann");

    public void Dispose() => world.Dispose();

    /// <summary>A new player, who has upgraded each card once in the tutorials, is simulated by the weakest bot.</summary>
    [Fact]
    public void A_beginner_who_plays_poorly_wins_about_every_other_battle()
    {
        ann.Change(player => player.State.cards.ForEach(card => card.level = 1));
        var wins = Enumerable.Range(0, 20).Count(number =>
        {
            var battle = Arrange();
            (battle.id, battle.leftPlayer!.isBot, battle.leftPlayer.difficulty) =
                ($"first-{number}", true, BotDifficulty.EasyDifficulty);
            return Referee.Judge(battle, [], TestWorld.Mechanics, playOn: true).Winner == CreepOwner.LeftPlayer;
        });
        Assert.InRange(wins, 6, 17);
    }

    [Theory]
    [InlineData(1, 0, 0, BotDifficulty.EasyDifficulty, false)]
    [InlineData(2, 499, 0, BotDifficulty.HardDifficulty, true)]
    [InlineData(4, 2000, 0, BotDifficulty.HardDifficulty, true)]
    [InlineData(1, 30, 2, BotDifficulty.EasyDifficulty, false)]
    [InlineData(4, 2000, 2, BotDifficulty.EasyDifficulty, false)]
    public void Bots_play_by_the_way_through_the_arenas_and_easily_after_a_run_of_defeats(
        int arena, int rating, int defeats, BotDifficulty difficulty, bool meetsArchetypes)
    {
        ann.Change(player =>
            (player.Info.arenaLevel, player.Info.rating, player.Info.consecutiveLosses) = (arena, rating, defeats));
        var bots = MeetMany();
        Assert.All(bots, bot => Assert.Equal(difficulty, bot.difficulty));
        Assert.Equal(meetsArchetypes, bots.Exists(bot => bot.metaDeckType != MetaDeckType.UndefinedDeckType));
    }

    /// <summary>The tutorials give 30 trophies and require only one upgrade.</summary>
    [Fact]
    public void The_first_opponents_are_no_stronger_than_a_newcomer_who_has_upgraded_little()
    {
        ann.Change(player => (player.Info.arenaLevel, player.Info.rating) = (1, 30));
        var bots = MeetMany();
        Assert.All(bots, bot => Assert.InRange(bot.userInfo!.level, 1, 2));
        Assert.InRange(bots.SelectMany(bot => bot.wizard!.cards).Average(card => card.level), 0, 1.7);
    }

    [Fact]
    public void Bots_grow_with_the_rating_and_not_with_the_players_cards()
    {
        var strengths = new List<double>();
        foreach (var (rating, cardLevel) in new[] { (100, 0), (100, 9), (1000, 0), (4000, 0) })
        {
            ann.Change(player =>
            {
                (player.Info.rating, player.Info.arenaLevel) = (rating, 2);
                player.State.cards.ForEach(card => card.level = cardLevel);
            });
            strengths.Add(MeetMany().SelectMany(bot => bot.wizard!.cards).Average(card => card.level));
        }
        Assert.InRange(strengths[1] - strengths[0], -0.5, 0.5);
        Assert.True(strengths[2] > strengths[1] + 1 && strengths[3] > strengths[2] + 1, string.Join(' ', strengths));
    }

    [Fact]
    public void A_deck_that_is_built_around_a_card_is_as_strong_as_any_other()
    {
        ann.Change(player => (player.Info.arenaLevel, player.Info.rating) = (3, 1200));
        var bots = Enumerable.Range(0, 5).SelectMany(_ => MeetMany()).ToList();
        var strengths = ann.Read(_ => bots.ToLookup(
            bot => bot.metaDeckType != MetaDeckType.UndefinedDeckType,
            bot => bot.wizard!.cards.Average(card =>
                card.level + RarityUtil.NormalizedStrengthLevel(new SpellDefinition(card).Rarity))));
        Assert.InRange(strengths[true].Average() - strengths[false].Average(), -0.25, 0.25);
    }

    [Fact]
    public void No_bot_wears_the_players_own_face() => Assert.DoesNotContain(
        ann.Read(player => player.Info.avatarId), Enumerable.Range(0, 40).Select(_ => Arrange().rightPlayer!.userInfo!.avatarId));

    [Fact]
    public void Each_of_a_days_matches_brings_another_name_and_all_say_that_they_are_bots()
    {
        var names = Enumerable.Range(0, 20).Select(_ => Arrange().rightPlayer!.userInfo!.name).ToList();
        Assert.Distinct(names);
        Assert.All(names, name => Assert.EndsWith(" (bot)", name));
    }

    [Theory]
    [InlineData(1, WizardType.Paladin)]
    [InlineData(2, WizardType.Paragon)]
    public void The_wizard_of_the_last_battle_is_the_active_one_and_never_a_locked_one(int level, WizardType fights)
    {
        ann.Change(player => player.Info.level = level);
        Assert.Equal(fights, Arrange(WizardType.Paragon).leftPlayer!.wizard!.wizardType);
        Assert.Equal(fights, ann.State.userInfo!.activeWizard!.wizardType);
    }

    private List<BattleParticipantInfo> MeetMany() => Enumerable.Range(0, 20).Select(_ => Arrange().rightPlayer!).ToList();

    private BattleInfo Arrange(WizardType wizard = default) =>
        ann.Read(player => BattleSetup.Create(player, wizard, null, default));
}
