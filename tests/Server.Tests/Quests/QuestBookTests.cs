using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

public sealed class QuestBookTests : IDisposable
{
    private readonly TestWorld world = new();
    private readonly TestPlayer ann;

    public QuestBookTests() => ann = world.Join("ann");

    private QuestState State => ann.State.questState!;

    public void Dispose() => world.Dispose();

    [Fact]
    public void Rigged_quest_batches_follow_in_order_and_each_quest_pays_once()
    {
        Assert.Equal([1, 2, 3], ann.Login.questState!.activeQuests.Select(quest => quest.questId));
        Assert.Equal(SimpleStatus.Failed, Claim(1).status);
        Assert.Equal(SimpleStatus.Failed, Reroll(1).status);
        ann.Change(player => player.State.tutorialsProgress!.nonCompletedSteps.Add(19));
        Complete();
        var gems = ann.Wallet.hardCurrency;
        Assert.Contains(Claim(1).rewards, reward => reward.type == RewardType.Spell);
        Assert.Equal(SimpleStatus.Failed, Claim(1).status);
        Assert.Equal(gems + 2, ann.Wallet.hardCurrency);
        Assert.DoesNotContain(19, ann.State.tutorialsProgress!.nonCompletedSteps);

        Assert.Single(Claim(2).questState!.activeQuests);
        Assert.Equal([4, 5, 6], Claim(3).questState!.activeQuests.Select(quest => quest.questId));
        Complete();
        var drawn = new[] { 4, 5, 6 }.Select(Claim).ToList()[^1].questState!;
        Assert.True(drawn.riggingComplete && drawn.nextRegenTimestamp > world.Now);
        Assert.Equal([0, 1, 2], drawn.activeQuests.Select(quest => quest.slot));
    }

    [Fact]
    public void One_quest_a_day_can_be_replaced_and_empty_slots_are_filled_at_midnight()
    {
        ann.Change(player => new QuestBook(player).EndRigging());
        var first = State.activeQuests[0];
        var second = State.activeQuests[1];
        var drawn = Reroll(first.questId).newQuest!;
        Assert.True(drawn.slot == first.slot && drawn.questId != first.questId);
        Assert.Equal(SimpleStatus.Failed, Reroll(second.questId).status);

        Complete();
        Claim(drawn.questId);
        world.Pass(TimeSpan.FromHours(14));
        Assert.Equal(2, ann.Ask(Handlers.RegenQuests).questState!.activeQuests.Count);
        world.Pass(TimeSpan.FromHours(1) - TimeSpan.FromSeconds(2));
        var refilled = ann.Ask(Handlers.RegenQuests).questState!;
        Assert.Equal(3, refilled.activeQuests.Count);
        Assert.True(refilled.nextRegenTimestamp > world.Now + UnixTime.Day, "A client whose clock is ahead would ask again.");

        world.Pass(TimeSpan.FromHours(10));
        Assert.Equal(SimpleStatus.Failed, Reroll(second.questId).status);
        Assert.Equal(SimpleStatus.Success, Reroll(refilled.activeQuests[^1].questId).status);
    }

    [Theory]
    [InlineData(101, "WLWL", 3)]
    [InlineData(202, "WLW", 2)]
    [InlineData(302, "WWLW", 1)]
    [InlineData(203, "WWL", 2)]
    [InlineData(101, "wl", 0)]
    [InlineData(112, "OWL", 0)]
    [InlineData(112, "WLOL", 2)]
    [InlineData(110, "UW", 1)]
    [InlineData(211, "3", 0)]
    [InlineData(211, "35", 1)]
    [InlineData(111, "R", 1)]
    [InlineData(101, "F", 0)]
    public void Actions_outside_battles_advance_quests_and_the_progress_is_pushed(int id, string actions, int progress)
    {
        ann.Change(player =>
        {
            player.State.questState!.activeQuests.Clear();
            new QuestBook(player).HandOut(id, 0);
        });
        foreach (var action in actions)
            Do(action);
        Assert.Equal(progress, State.activeQuests.Single().progress);
        Assert.Equal(progress, ann.Pushed<QuestState>(Handlers.QuestStateUpdate.Code).LastOrDefault()?.activeQuests.Single()
            .progress ?? 0);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(9)]
    public void Random_quests_need_only_cards_and_wizards_that_the_player_has(int level) => ann.Change(player =>
    {
        var book = new QuestBook(player);
        var mechanics = player.Transaction.Mechanics;
        player.Info.level = level;
        var drawn = new List<Quest>();
        for (var i = 0; i < 300; i++)
        {
            book.EndRigging();
            drawn.AddRange(book.State.activeQuests.Select(quest => Quest.ById(quest.questId)));
            Assert.Equal(3, drawn.TakeLast(3).DistinctBy(quest => quest.QuestType).Count());
        }
        Assert.All(drawn.Distinct(), quest =>
        {
            Assert.IsNotType<RiggedQuest>(quest);
            Assert.True(quest.Spell == 0 || player.Card((int)quest.Spell) != null);
            Assert.True(quest.Spellcaster == 0
                || mechanics.WizardMechanicsSettings!.GetWizard(quest.Spellcaster)!.UnlockedOnLevel > level == (
                    quest.QuestType == QuestType.UnlockCharacter));
        });
        Assert.InRange(drawn.Count(quest => quest.Difficulty == Difficulty.Easy), 480, 620);
    });

    /// <summary>
    /// W is a win and L a loss, in lower case in a friendly battle. O changes to a wizard other than the Paladin, U upgrades a
    /// card, R watches a replay, and F sends a forged report. A digit sets the level.
    /// </summary>
    private void Do(char letter)
    {
        if (letter is 'R' or 'F')
        {
            var type = letter == 'R' ? UserEventType.WatchedReplay : UserEventType.BattleFinished;
            ann.Ask(Handlers.ClientSideQuestUpdate, new() { questProgress = new QuestEvent(type, 50).ToProto() });
            return;
        }
        ann.Change(player =>
        {
            if (letter == 'O')
            {
                player.Info.activeWizard = player.State.wizards.Find(wizard => wizard.wizardType != WizardType.Paladin);
            }
            else if (letter == 'U')
            {
                player.Transaction.Raise(new CardUpgraded(player, player.State.cards[0]));
            }
            else if (char.IsDigit(letter))
            {
                var levels = player.Transaction.Mechanics.LevelSettings!;
                player.AddExperience(levels.ExperienceNeededForLevelUp(letter - '1') - player.Info.experience);
            }
            else
            {
                UnplayedBattle.Settle(player, letter is 'W' or 'w', char.IsUpper(letter)
                    ? BattleType.Multiplayer : BattleType.Challenge);
            }
        });
    }

    private void Complete() =>
        ann.Change(player =>
            player.State.questState!.activeQuests.ForEach(quest => quest.progress = Quest.ById(quest.questId).Goal));

    private ClaimQuestResponse Claim(int id) => ann.Ask(Handlers.ClaimQuest, new() { questId = id });

    private RerollQuestResponse Reroll(int id) => ann.Ask(Handlers.RerollQuest, new() { questId = id });
}
