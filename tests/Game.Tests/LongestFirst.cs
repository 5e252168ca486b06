using System.Linq;
using Xunit.Abstractions;

[assembly: TestCollectionOrderer("Gloamcraft.Game.Tests.LongestFirst", "Gloamcraft.Game.Tests")]

namespace Gloamcraft.Game.Tests;

/// <summary>
/// Starts the longest test classes first. Tests of one class don't run in parallel, so a long class that starts last would run
/// alone on one core.
/// </summary>
public sealed class LongestFirst : ITestCollectionOrderer
{
    private static readonly string[] Longest =
    [
        nameof(RestartedLessonsTests), nameof(TutorialConnectionLossTests), nameof(EveryPopupTests), nameof(TutorialKillTests),
        nameof(AccountRecoveryTests), nameof(PlayersOfComputerTests), nameof(RefusedChangeTests), nameof(WindowShapeTests),
        nameof(RecordedBattleTests), nameof(TutorialMisuseTests), nameof(TwoMembersTests),
        nameof(OnlineBattleTests), nameof(MatchmakingTests), nameof(PlaythroughScriptTests), nameof(TwoLeadersTests),
        nameof(TwoProgramsTests), nameof(TwoFriendsTests), nameof(RepeatedBattleTests), nameof(EverySpellViewTests),
        nameof(DownloadTests), nameof(PracticeTests), nameof(FirstMatchTests), nameof(FirstLessonsTests), nameof(QuestTests),
        nameof(ShopModelTests), nameof(CommandTests), nameof(PlaythroughTests),
    ];

    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> testCollections) =>
        testCollections.OrderBy(collection =>
            Array.IndexOf(Longest, collection.DisplayName.Split('.')[^1]) is >= 0 and var place ? place : Longest.Length);
}
