using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Deletes the player's own account, unless the player is in a battle. If the player leads a guild, it gets a new leader.
/// </summary>
internal sealed class DeleteAccount() : PlayerOperation<SimpleRequest, SimpleResponse>(Handlers.SuicideUser)
{
    protected override SimpleResponse? Answer(SimpleRequest request, Player player, Transaction transaction)
    {
        if (transaction.Server.Battles.ActiveBattleOf(player.Id) != null)
            return null;
        Guild.Of(player)?.LeaveBeforeDeletion(player);
        Guild.WithdrawApplications(player);
        transaction.Server.World.LogOut(player);
        transaction.Raise(new AccountDeleted(player));
        transaction.Database.Execute("DELETE FROM players WHERE id = $id", ("id", player.Id));
        transaction.Feature<Accounts>().Delete(player.Id);
        return Success;
    }
}
