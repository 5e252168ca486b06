using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

public sealed class QuestTests
{
    private const string Swap = "Swap a quest";

    private static QuestModel Model => QuestModel.Instance;

    private static List<QuestProgressRenderer> Cells =>
        [.. MainMenuController.Instance!.CurrentScreenAs<LeaderboardsController>().QuestsTabController!.Cells];

    [Fact]
    public void Quest_advances_in_a_battle_and_can_be_claimed_and_replaced() => FreshProgram.Run(() =>
    {
        using var play = Start("101:2,305,204");
        var told = Model.ActiveQuests.ToDictionary(quest => quest.Id, _ => new HashSet<int>());
        Model.ActiveQuests.ForEach(
            quest => quest.Subscribe(QuestModel.QuestProgressUpdated, () => told[quest.Id].Add(quest.Progress)));
        play.Tap("Battle").Fight().Wait("Click to continue");
        var reported = Model.ActiveQuests.ConvertAll(quest => quest.Progress);
        play.Tap("700,60").Wait("QuestProgressHint").Wait("*Fight 3 battles*");

        // The client's count and the referee's are equal, and were not added to each other.
        Assert.All(told.Values, values => Assert.True(values.Single() > 0));
        Assert.Equal(
            reported, play.ChangeOnServer(player => player.State.questState!.activeQuests.ConvertAll(quest => quest.progress)));

        AtRest(play.Home().Tap("Quests")).Tap(Slot(1)).Wait("Not finished yet");
        play.Tap(Slot(0)).Tap("400,400").Reveal();
        AtRest(play);
        Assert.Equal([null, 305, 204], Cells.Select(cell => cell.QuestInfo?.Id));

        play.Tap(Swap).Tap("AlertPopup/Confirm").Tap("Keep them all").Tap(Slot(1)).Wait("Not finished yet");
        play.Tap(Swap).Step(1).Back().Gone("AlertPopup").Tap(Swap).Tap("AlertPopup/Confirm").Tap(Slot(1))
            .Until(() => Model.GetActiveQuest(305) == null, "the swap");
        AtRest(play).Wait(Model.GetQuestOnSlot(1)!.Settings.Title).Tap(Swap).Wait("You can swap one*");

        play.Later(25).Until(() => Model.ActiveQuests.Count == 3, "the refill");
        AtRest(play).Wait(Model.GetQuestOnSlot(0)!.Settings.Title).Tap(Swap).Tap("Cancel");
        play.Tap("Home").HasSettled();
        Assert.True(play.ChangeOnServer(player => player.State.questState!.activeQuests.TrueForAll(quest => quest.seen)));
    });

    [Fact]
    public void Refused_claims_unknown_quests_and_a_new_login_do_not_block_the_quests() => FreshProgram.Run(() =>
    {
        using var play = Start("101:3,9999,111");
        play.Tap("Quests");
        MainMenuController.Instance!.ReturnToMainScreen();
        play.Step(1);
        Assert.Equal(3, Model.NumOfUnseenQuests);

        play.FaultInjector.Plan(
            new("world", Handlers.ClaimQuest.Code), new Fault(FaultKind.Refuse) { Answer = new ClaimQuestResponse() });
        AtRest(play.Tap("Quests")).Tap(Slot(0)).Wait(NLocalization.Get("open_chest_failed_message"));
        AtRest(play).Wait("Claim!").Tap("Home").HasSettled();

        // An unknown quest does not disturb the battle, and watching its recording counts.
        play.Tap("Battle").Fight(3);
        BattleMaster.Instance.Surrender();
        play.LeaveThrough("Defeat").Replay().BattleEnded().Tap("Leave").IsBackInMenu();
        Assert.True(play.ChangeOnServer(player => QuestBook.IsCompleted(new QuestBook(player).Find(111)!)));

        var before = UserModel.Instance.UserInfo;
        AtRest(play.Tap("Quests")).Tap(Slot(0)).Sleep(1).Until(() => UserModel.Instance.UserInfo != before, "a new login");
        AtRest(play.Wait("Battle").Tap("Quests")).Tap(Slot(2)).Reveal().Tap("Home").HasSettled();
    });

    [Fact]
    public void Quest_is_swapped_once_if_the_player_tries_again_during_an_interruption() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new() { Pictures = false, HasWeakLine = true });
        AtRest(play.Wait("Battle").GiveQuests("101,305,204").Tap("Quests")).TakeLineDown(isNoticed: false);

        for (var slot = 1; slot <= 2; slot++)
            play.Tap(Swap).Tap("AlertPopup/Confirm").Step(1).Tap(Slot(slot)).Step(1);
        play.BringLineBack().Until(() => Model.GetActiveQuest(305) == null, "the swap").Step(1);

        Assert.False(play.Sees(NLocalization.Get(ChangeExtensions.FailureKey)));
    });

    private static Play Start(string quests) => Play.StartVeteran().Wait("Battle").GiveQuests(quests);

    private static string Slot(int slot) => $"Board/Slots/ItemRenderer{slot:D3}";

    private static Play AtRest(Play play) =>
        play.Step(0.5).Until(() => !Cells.Exists(cell => cell.IsAnimating), "the quests to rest");
}
