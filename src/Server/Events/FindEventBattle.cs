/*
 * Sends the player to the matchmaker for an event battle if the run allows one.
 */
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class FindEventBattle() : PlayerOperation<FindBattleRequest, FindBattleResponse>(Handlers.FindLiveEventBattle)
{
    /// <summary>
    /// Comparing with true also refuses a player without an event, for whom the check yields null.
    /// </summary>
    protected override FindBattleResponse? Answer(FindBattleRequest request, Player player, Transaction transaction) =>
        player.State.liveEventState?.CanFight(player.Now, LiveEvents.DeckSlots(player)) == true
            ? transaction.Server.MatchMaker.Enter(player, request.wizardType, BattleType.LiveEventBattle)
            : null;
}
