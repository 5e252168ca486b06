using System.Text.Json.Serialization;

namespace Gloamcraft.Server;

/// <summary>
/// Stores each player's last opponents. Players don't meet again immediately, so that two of them cannot exchange victories.
/// </summary>
[StoredAs("RecentOpponents")]
internal sealed class RecentOpponents : Feature, IListener<BattleArranged>
{
    /// <summary>The ids of the opponents in the player's last battles. A bot has the id 0.</summary>
    public static IReadOnlyList<long> Of(Player player) => player.Record<Opponents>().Ids.FindAll(id => id != 0);

    public void Handle(BattleArranged arranged)
    {
        var battle = arranged.Battle;
        if (battle.type is not (BattleType.Multiplayer or BattleType.LiveEventBattle))
            return;
        var opponent = arranged.Participant == battle.leftPlayer ? battle.rightPlayer! : battle.leftPlayer!;
        var ids = arranged.Player.Record<Opponents>().Ids;
        ids.Add(opponent.userInfo!.userId);
        ids.RemoveRange(0, Math.Max(0, ids.Count - (Server.Mechanics.MatchMakingSettings?.LastOpponentsExcludeCount ?? 0)));
    }

    [StoredAs("RecentOpponents.Opponents")]
    private sealed class Opponents
    {
        [JsonPropertyName("Ids")] public List<long> Ids = [];
    }
}
