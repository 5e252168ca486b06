using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>A battle against a bot that is arranged and settled like any other, but never played.</summary>
internal static class UnplayedBattle
{
    public static BattleInfo.BattleBonuses Settle(
        Player player, bool hasWon, BattleType type = BattleType.Multiplayer, bool wasOvertime = false)
    {
        var battle = BattleSetup.Create(player, default, null, default);
        battle.type = type;
        player.Transaction.Raise(new BattleArranged(player, battle.leftPlayer!, battle));
        player.Transaction.Raise(new BattleSettled(player, CreepOwner.LeftPlayer, battle, hasWon, wasOvertime, []));
        return battle.leftPlayerBonuses!;
    }
}
