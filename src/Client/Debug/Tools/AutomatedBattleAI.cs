using System.Collections;
using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// Plays the player's cards automatically in a series of battles, which are defined in the settings for bot tests.
/// </summary>
public static class AutomatedBattleAI
{
    private const float SecondsBetweenCards = 0.5f;
    private const float SecondsAtEitherEnd = 6;

    public static bool IsRunning { get; private set; }

    private static BattleMaster Master => BattleMaster.Instance;

    public static List<Creep> AllPossibleTargets(BattleLogicController field, SpellSettings card, Protocol.CreepOwner side) =>
        field.FindAllCreeps(card.GetTargetMask(side), creep => card.ShouldCreepBeIncludedInTargets(creep, side, null), []);

    public static Creep? FindAnyTarget(SpellSettings card) =>
        Master.Simulator is { } battle ? AllPossibleTargets(battle.Controller, card, battle.UserPlayerOwner).FirstOrDefault()
            : null;

    [ExecutableCommand]
    public static void RunAutomatedBattles(int count)
    {
        if (IsRunning || MainScreenController.Instance is null)
            throw new CommandException("A series starts from the main menu, while no other runs.");
        MainThreadInvoker.StartRoutine(Series(ClientSettingsProvider.BotsTestSettings!, count));
    }

    private static IEnumerator Series(BotsTestSettings test, int count)
    {
        IsRunning = true;
        try
        {
            for (var i = 0; i < count; i++)
            {
                if (test.GetBattleTestType(i) == BattleTestType.Bot)
                    test.RunBattle();
                else
                    TestBattles.Start(BattleModel.Instance.SearchForMultiplayerBattle);
                while (BattleModel.Instance.BattleStarter != null && !Master.BattleHasEnded)
                {
                    PlayCard();
                    yield return new WaitForSeconds(SecondsBetweenCards);
                }
                // The search was cancelled, or the battle was left.
                if (!Master.BattleHasEnded)
                    break;
                yield return new WaitForSeconds(SecondsAtEitherEnd);
                NavigationZL.Instance.LeaveBattle();
                while (MainScreenController.Instance is null)
                    yield return null;
                yield return new WaitForSeconds(SecondsAtEitherEnd);
            }
        }
        finally
        {
            IsRunning = false;
        }
    }

    private static void PlayCard()
    {
        if (Master.State != BattleState.BattleStarted || BattleSpellcastingController.Instance is not { } hand)
            return;
        // Checking a card that is too expensive would show a message, so these cards are skipped first.
        var cards = hand.CardInHandList.Cards.Select(renderer => renderer.Card).OfType<CardInfo>();
        foreach (var card in cards.Where(card => card is { DisplayEnoughMana: true, AlreadyScheduled: false }))
        {
            var place = FindAnyTarget(card.Settings!)?.Position ?? new NVector2(NFloat.Zero, RandomUtil.GetRandomInt(-1, 1));
            if (!Master.UserPlayer!.CardCanBeCasted(card) || !hand.CardCanBeCasted(card, place))
                continue;
            hand.CastSelectedCard(card, place);
            return;
        }
    }
}
