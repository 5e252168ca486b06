using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using static Gloamcraft.Game.Tests.TutorialPlay;

namespace Gloamcraft.Game.Tests;

public class TroubledLessonsTests
{
    [Fact]
    public void Every_request_may_break_the_line_and_battles_may_be_lost() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(Newcomer);
        int[] requests =
        [
            MessageCodeZL.TUTORIAL_EVENT, MessageCodeZL.FINISH_TUTORIAL_BATTLE, MessageCodeZL.FINISH_TUTORIAL_STEP,
            MessageCodeZL.START_OPENING_CHEST, MessageCodeZL.OPEN_CHEST, MessageCodeZL.UPGRADE_CARD,
            MessageCodeZL.CHANGE_USERNAME,
        ];
        foreach (var request in requests)
        {
            play.Mishaps.Plan("world", request, MishapKind.Cut);
            play.Mishaps.Plan("world", request, MishapKind.CutAfter);
        }

        HashSet<int> toLose = [0, 1, 5];
        var pupil = new Pupil(play);
        pupil.Before = deed =>
        {
            if (deed == "card" && BattleMaster.Instance.IsTutorialBattle && toLose.Remove(Play.LessonsDone))
                BattleMaster.Instance.Surrender();
        };
        play.Learn(pupil, () => Play.LessonsDone >= Battles).WasPaidOnce().Learn(UntilAMatch);
        Assert.Empty(toLose);
        Assert.All(requests, request => Assert.True(play.Mishaps.Steps.FindAll(step => step.Code == request).Count >= 2));
    });

    [Theory]
    [InlineData(1)]
    public void Stray_clicks_and_the_back_key_lead_nobody_astray(int seed) => FreshProgram.Run(() =>
    {
        using var play = Play.Start(Newcomer);
        var (pupil, random) = (new Pupil(play), new Random(seed));
        play.Learn(pupil, () =>
        {
            if (random.Next(4) == 0)
                play.Wander(random.Next(), 4).Back();
            if (play.Step(0.5).Sees(NLocalization.Get("Confirm_exit_text")))
                play.Back();
            return Play.LessonsDone >= Battles;
        });
        play.WasPaidOnce().Learn(UntilAMatch);
    });
}
