using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>The chest that fills with victories. After a claim it collects no points for some hours.</summary>
[StoredAs("VictoryChests")]
internal sealed class VictoryChests : Feature, IListener<BattleSettled>
{
    public static void AddPoint(Player player)
    {
        var state = player.State;
        var isInCooldown = state.victoryChestCooldownEndTime > player.Now;
        if (player.Transaction.Mechanics.ChestSettings?.TakesVictoryPoints(state.victoryChestPoints, isInCooldown) == true)
            state.victoryChestPoints++;
    }

    public void Handle(BattleSettled settled)
    {
        if (settled is { HasWon: true, Battle.type: BattleType.Multiplayer or BattleType.LiveEventBattle })
            AddPoint(settled.Player);
    }

    internal sealed class Claim()
        : PlayerOperation<ClaimVictoryChestRequest, ClaimVictoryChestResponse>(Handlers.ClaimVictoryChest)
    {
        protected override ClaimVictoryChestResponse? Answer(
            ClaimVictoryChestRequest request, Player player, Transaction transaction)
        {
            var state = player.State;
            if (transaction.Mechanics.ChestSettings is not { } rules || state.victoryChestPoints < rules.VictoryPointsNeeded
                || state.victoryChestCooldownEndTime > player.Now + UnixTime.ClockLeeway)
            {
                return null;
            }
            state.victoryChestPoints = Math.Min(state.victoryChestPoints - rules.VictoryPointsNeeded, rules.VictoryPointsCap);
            state.victoryChestCooldownEndTime = player.Now + rules.VictoryChestCooldown;
            var answer = new ClaimVictoryChestResponse
            {
                status = SimpleStatus.Success,
                victoryPoints = state.victoryChestPoints,
                cooldownEndTime = state.victoryChestCooldownEndTime,
            };
            answer.rewards.AddRange(player.OpenChest(ChestType.VictoryChest));
            return answer;
        }
    }
}
