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
    public void Beginner_who_plays_poorly_wins_about_half_of_the_battles()
    {
        ann.Change(player => player.State.cards.ForEach(card => card.level = 1));
        var wins = Enumerable.Range(0, 20).Count(number =>
        {
            var battle = Arrange();
            battle.id = $"first-{number}";
            battle.leftPlayer!.isBot = true;
            battle.leftPlayer.difficulty = BotDifficulty.EasyDifficulty;
            return Referee.Judge(battle, [], TestWorld.Mechanics, playOn: true).Winner == CreepOwner.LeftPlayer;
        });
        Assert.InRange(wins, 6, 17);
    }

    [Theory]
    [InlineData(1, 0, 0, BotDifficulty.EasyDifficulty, false)]
    [InlineData(1, 30, 0, BotDifficulty.EasyDifficulty, false)]
    [InlineData(2, 499, 0, BotDifficulty.HardDifficulty, true)]
    [InlineData(4, 2000, 0, BotDifficulty.HardDifficulty, true)]
    [InlineData(1, 30, 2, BotDifficulty.EasyDifficulty, false)]
    [InlineData(4, 2000, 2, BotDifficulty.EasyDifficulty, false)]
    public void Bots_difficulty_depends_on_the_arena_and_recent_defeats(
        int arena, int rating, int defeats, BotDifficulty difficulty, bool meetsArchetypes)
    {
        ann.Change(player =>
        {
            player.Info.arenaLevel = arena;
            player.Info.rating = rating;
            player.Info.consecutiveLosses = defeats;
        });
        var bots = MeetMany();
        Assert.All(bots, bot => Assert.Equal(difficulty, bot.difficulty));
        Assert.Equal(meetsArchetypes, bots.Exists(bot => bot.metaDeckType != MetaDeckType.UndefinedDeckType));
    }

    /// <summary>
    /// The tutorials are balanced for players who need eight seconds for a card. Against a faster bot they never win.
    /// </summary>
    [Fact]
    public void Bots_after_repeated_defeats_play_no_faster_than_a_slow_beginner()
    {
        const int battles = 5, seconds = 60;
        ann.Change(player =>
        {
            player.Info.arenaLevel = 1;
            player.Info.rating = 30;
            player.Info.consecutiveLosses = 2;
        });
        var cards = Enumerable.Range(0, battles).Sum(number => CardsOfBot(Arrange(), $"slow-{number}", seconds));
        Assert.InRange(cards, battles, battles * seconds / 12);
    }

    /// <summary>The tutorials give 30 trophies and require only one upgrade.</summary>
    [Fact]
    public void First_opponents_are_no_stronger_than_a_new_player()
    {
        ann.Change(player =>
        {
            player.Info.arenaLevel = 1;
            player.Info.rating = 30;
        });
        var bots = MeetMany();
        Assert.All(bots, bot => Assert.InRange(bot.userInfo!.level, 1, 2));
        Assert.InRange(bots.SelectMany(bot => bot.wizard!.cards).Average(card => card.level), 0, 1.7);
    }

    [Fact]
    public void Bots_cards_depend_on_the_players_rating_and_not_on_the_players_cards()
    {
        var strengths = new List<double>();
        foreach (var (rating, cardLevel) in new[] { (100, 0), (100, 9), (1500, 0), (4000, 0) })
        {
            ann.Change(player =>
            {
                player.Info.rating = rating;
                player.Info.arenaLevel = 2;
                player.State.cards.ForEach(card => card.level = cardLevel);
            });
            strengths.Add(MeetMany().SelectMany(bot => bot.wizard!.cards).Average(card => card.level));
        }
        Assert.InRange(strengths[1] - strengths[0], -0.5, 0.5);
        Assert.True(strengths[2] > strengths[1] + 1 && strengths[3] > strengths[2] + 1, string.Join(' ', strengths));
    }

    [Fact]
    public void Bots_archetype_decks_are_as_strong_as_their_other_decks()
    {
        ann.Change(player =>
        {
            player.Info.arenaLevel = 3;
            player.Info.rating = 1200;
        });
        var bots = Enumerable.Range(0, 5).SelectMany(_ => MeetMany()).ToList();
        var strengths = ann.Read(_ => bots.ToLookup(
            bot => bot.metaDeckType != MetaDeckType.UndefinedDeckType,
            bot => bot.wizard!.cards.Average(card =>
                card.level + RarityUtil.NormalizedStrengthLevel(new SpellDefinition(card).Rarity))));
        Assert.InRange(strengths[true].Average() - strengths[false].Average(), -0.25, 0.25);
    }

    /// <summary>Otherwise it would be too easy to win by sending all units into one lane.</summary>
    [Theory]
    [InlineData(1, 60, false)]
    [InlineData(1, 60, true)]
    [InlineData(3, 1200, false)]
    public void Bots_have_a_spell_that_stops_a_lane(int arena, int rating, bool hasOnlyUnits)
    {
        ann.Change(player =>
        {
            player.Info.arenaLevel = arena;
            player.Info.rating = rating;
            if (hasOnlyUnits)
                player.Info.activeWizard!.cards.RemoveAll(card => new SpellDefinition(card).SpellSettings!.IsSpell);
        });
        Assert.All(
            MeetMany().FindAll(bot => bot.metaDeckType == MetaDeckType.UndefinedDeckType),
            bot => Assert.Contains(
                bot.wizard!.cards, card => (SpellType)card.spellType is SpellType.Freeze or SpellType.Spell_Tornado));
    }

    [Fact]
    public void Bot_never_has_the_players_avatar() => Assert.DoesNotContain(
        ann.Read(player => player.Info.avatarId), Enumerable.Range(0, 40).Select(_ => Arrange().rightPlayer!.userInfo!.avatarId));

    [Fact]
    public void Bots_names_do_not_repeat_and_are_marked_as_bots()
    {
        var names = Enumerable.Range(0, 20).Select(_ => Arrange().rightPlayer!.userInfo!.name).ToList();
        Assert.Distinct(names);
        Assert.All(names, name => Assert.EndsWith(" (bot)", name));
    }

    [Theory]
    [InlineData(1, WizardType.Paladin)]
    [InlineData(2, WizardType.Paragon)]
    public void Chosen_wizard_becomes_the_active_one_unless_it_is_locked(int level, WizardType fights)
    {
        ann.Change(player => player.Info.level = level);
        Assert.Equal(fights, Arrange(WizardType.Paragon).leftPlayer!.wizard!.wizardType);
        Assert.Equal(fights, ann.State.userInfo!.activeWizard!.wizardType);
    }

    /// <summary>Returns how many cards the bot plays in that time against somebody who does nothing.</summary>
    private static int CardsOfBot(BattleInfo info, string id, int seconds)
    {
        SettingsProvider.UseOnThisThread(TestWorld.Mechanics);
        try
        {
            var rules = TestWorld.Mechanics.OnlineBattleSettings!;
            var idle = new PlayerInitializationData(info.leftPlayer!, rules) { PlayerType = WizardPlayerType.Simulator };
            var battle = new BattleSimulator(new BattleInitializationData(
                id, info.type, idle, new PlayerInitializationData(info.rightPlayer!, rules), rules, null, 0, false));
            rules.MapSettings!.InstantiateAll(battle);
            var cards = 0;
            battle.RightPlayer!.CardPlayed.Subscribe(_ => cards++);
            while (battle.CurrentGameTimeMilliseconds < seconds * 1000)
                battle.Tick(Tick.LockStepTick(new RemoteTick { time = battle.CurrentGameTimeMilliseconds }));
            return cards;
        }
        finally
        {
            SettingsProvider.UseOnThisThread(null);
        }
    }

    private List<BattleParticipantInfo> MeetMany() => Enumerable.Range(0, 20).Select(_ => Arrange().rightPlayer!).ToList();

    private BattleInfo Arrange(WizardType wizard = default) =>
        ann.Read(player => BattleSetup.Create(player, wizard, null, default));
}
