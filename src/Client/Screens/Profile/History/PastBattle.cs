using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>A battle of the history from the player's point of view.</summary>
internal readonly struct PastBattle(BattleHistoryInfo battle)
{
    private readonly bool wasLeft = battle.leftPlayer!.userInfo!.userId == UserModel.Instance.UserId;

    public BattleParticipantInfo Own => wasLeft ? battle.leftPlayer! : battle.rightPlayer!;
    public BattleParticipantInfo Opponent => wasLeft ? battle.rightPlayer! : battle.leftPlayer!;
    public bool IsWon => battle.winner == (wasLeft ? CreepOwner.LeftPlayer : CreepOwner.RightPlayer);
}
