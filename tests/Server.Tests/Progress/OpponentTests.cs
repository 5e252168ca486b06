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

    /// <summary>The weakest brain takes the beginner's place.</summary>
    [Fact]
    public void A_beginner_who_plays_poorly_wins_about_every_other_battle()
    {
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
    [InlineData(2, 5, 2, BotDifficulty.RegularDifficulty, false)]
    [InlineData(4, 1, 0, BotDifficulty.HardDifficulty, false)]
    [InlineData(4, 5, 0, BotDifficulty.HardDifficulty, true)]
    [InlineData(4, 5, 3, BotDifficulty.EasyDifficulty, false)]
    public void Bots_have_cards_as_strong_as_the_deck_and_play_by_the_arena(
        int arena, int cardLevel, int defeats, BotDifficulty difficulty, bool meetsArchetypes)
    {
        ann.Change(player =>
        {
            (player.Info.level, player.Info.arenaLevel, player.Info.consecutiveLosses) = (12, arena, defeats);
            player.State.cards.ForEach(card => card.level = cardLevel);
        });
        var bots = Enumerable.Range(0, 12).Select(_ => Arrange().rightPlayer!).ToList();
        Assert.All(bots, bot => Assert.Equal(difficulty, bot.difficulty));
        Assert.Equal(meetsArchetypes, bots.Exists(bot => bot.metaDeckType != MetaDeckType.UndefinedDeckType));
        Assert.All(bots.SelectMany(bot => bot.wizard!.cards), card =>
            Assert.Equal(cardLevel, card.level + RarityUtil.NormalizedStrengthLevel(
            TestWorld.Mechanics.SpellSettingFor((SpellType)card.spellType, LevelInfo.NoUpgrades)!.Rarity)));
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
    [InlineData(1, WizardType.Paragon)]
    [InlineData(2, WizardType.Paladin)]
    public void The_wizard_of_the_last_battle_is_the_active_one_and_never_a_locked_one(int level, WizardType fights)
    {
        ann.Change(player => player.Info.level = level);
        Assert.Equal(fights, Arrange(WizardType.Paladin).leftPlayer!.wizard!.wizardType);
        Assert.Equal(fights, ann.State.userInfo!.activeWizard!.wizardType);
    }

    private BattleInfo Arrange(WizardType wizard = default) =>
        ann.Read(player => BattleSetup.Create(player, wizard, null, default));
}
