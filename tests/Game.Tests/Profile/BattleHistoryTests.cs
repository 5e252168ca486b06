using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

public sealed class BattleHistoryTests
{
    private static List<BattleHistoryItemRenderer> Entries =>
        PopupManager.Instance.TopPopup!.SceneObject.GetComponentsInChildren<BattleHistoryItemRenderer>();

    [Fact]
    public void Battle_can_be_replayed_from_the_history_and_returns_there() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        using (var rival = play.MeetRival())
            play.Meanwhile(rival.Enter).BattleStarted().Fight(5).Meanwhile(rival.Surrender).LeaveThrough("Victory!");
        play.Tap("Plate").Wheel("700,500", -30).Wait("History/Rival").Wait("History/Victory");

        play.FaultInjector.Plan("world", MessageCodeZL.GET_MATCH_REPLAY, FaultKind.Refuse);
        play.Tap("Head/Play").Wait("Can't load selected match replay!").Step(1).Tap("Head/Play").Wait(BattlePlay.Waiting);
        Assert.False(play.CanPress("Cancel"));
        play.BattleStarted();

        Assert.IsType<ReplayBattleStarter>(BattleModel.Instance.BattleStarter);
        play.Tap("Leave").Until(() => play.CanPress("Head/Play"), "the history");
        play.Step(1).Tap("Head/Play").BattleStarted().Tap("Pause").Wait("Leave the replay*").Tap("Leave");
        play.Until(() => play.CanPress("Head/Play"), "the history after a replay that was not watched to its end");
        play.Step(1).Back().Gone("UserDetailsPopup").Wait("Header/Settings");
    });

    [Fact]
    public void Only_one_of_two_recordings_that_arrive_together_is_played() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { HasWeakLine = true }).Fought(2).Tap("Plate").Wheel("700,500", -30);
        play.TakeLineDown(isNoticed: false).Tap("Head/Play#1").Tap("Head/Play#2").Step(2).BringLineBack();
        play.Wait("End of the replay");
        Assert.Equal(2, play.FaultInjector.Steps.Count(step => step == new ServerStep("world", MessageCodeZL.GET_MATCH_REPLAY)));
    });

    [Fact]
    public void History_is_loaded_page_by_page_and_one_entry_is_open_at_a_time() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Fought(13).Tap("Plate").Wheel("700,500", -30).Wait("Show more");
        Assert.Equal(3, Entries.Count);

        // The second battle was lost on the right side.
        Assert.Equal(UserModel.Instance.UserName, play.Read("ItemRenderer001/Head/Own/Name"));
        Assert.Equal(["Victory", "Defeat", "Victory"], Enumerable.Range(1, 3).Select(place => play.Read($"Result#{place}")));
        play.Tap("Head/Play#3").Wait("Too old to watch").Tap("60,400");
        Assert.DoesNotContain(new ServerStep("world", MessageCodeZL.GET_MATCH_REPLAY), play.FaultInjector.Steps);

        play.Tap("Expand#2").Step(1).Wheel("700,500", 3).Tap("Expand#1").Step(1);
        Assert.Equal([true, false, false], Entries.Select(entry => entry.ContentExpanded));
        Assert.Equal(96, NComponentPositioningHelper.BoundsToRootSpace(Entries[0]).Y, 1f);
        Assert.Equal(Entries[0].Height + 10, Entries[1].Y, 1f);

        foreach (var count in (int[])[10, 13])
            play.Wheel("700,500", -60).Tap("Show more").Until(() => Entries.Count == count, $"{count} battles");
        Assert.False(play.Wheel("700,500", -60).Step(1).Sees("Show more"));
    });
}
