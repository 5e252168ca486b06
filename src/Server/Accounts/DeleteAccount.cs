using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Deletes the player's own account.</summary>
internal sealed class DeleteAccount() : PlayerOperation<SimpleRequest, SimpleResponse>(Handlers.SuicideUser)
{
    /// <summary>
    /// Returns false if the player is in a battle, and deletes nothing then. If the player leads a guild, it gets a new leader.
    /// </summary>
    public static bool Delete(Player player)
    {
        var transaction = player.Transaction;
        if (transaction.Server.Battles.ActiveBattleOf(player.Id) != null)
            return false;
        Guild.Of(player)?.LeaveBeforeDeletion(player);
        Guild.WithdrawApplications(player);
        transaction.Server.World.LogOut(player);
        transaction.Raise(new AccountDeleted(player));
        transaction.Database.Execute("DELETE FROM players WHERE id = $id", ("id", player.Id));
        transaction.Feature<Accounts>().Delete(player.Id);
        return true;
    }

    protected override SimpleResponse? Answer(SimpleRequest request, Player player, Transaction transaction) =>
        Delete(player) ? Success : null;
}
