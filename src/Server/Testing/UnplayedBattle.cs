using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Creates battles against a bot that are arranged and settled like any other, but not played.</summary>
internal static class UnplayedBattle
{
    public static BattleInfo.BattleBonuses Settle(
        Player player, bool hasWon, BattleType type = BattleType.Multiplayer, bool wasOvertime = false) =>
        Settle(player, Arrange(player, type), hasWon, wasOvertime);

    public static BattleInfo.BattleBonuses Settle(Player player, BattleInfo battle, bool hasWon, bool wasOvertime = false)
    {
        player.Transaction.Raise(new BattleSettled(player, CreepOwner.LeftPlayer, battle, hasWon, wasOvertime, []));
        player.Transaction.Raise(new BattleLeft(player, battle));
        return battle.leftPlayerBonuses!;
    }

    public static BattleInfo Arrange(Player player, BattleType type)
    {
        var battle = BattleSetup.Create(player, default, null, default);
        battle.type = type;
        player.Transaction.Raise(new BattleArranged(player, battle.leftPlayer!, battle));
        return battle;
    }

    /// <summary>Adds only an entry to the player's history, with an empty recording.</summary>
    public static void Remember(Player player, bool hasWon, bool onTheRight = false, bool underOlderRules = false)
    {
        var battle = BattleSetup.Create(player, default, null, default);
        if (onTheRight)
            (battle.leftPlayer, battle.rightPlayer) = (battle.rightPlayer, battle.leftPlayer);
        if (underOlderRules)
            battle.leftPlayer!.gameMechanicsVersion--;
        var winner = hasWon == onTheRight ? CreepOwner.RightPlayer : CreepOwner.LeftPlayer;
        BattleResults.Record(player.Transaction, battle, onTheRight ? (0, player.Id) : (player.Id, 0), winner, [new()]);
    }
}
