using Gloamcraft.Battle;

namespace Gloamcraft.Client;

// How the models below begin a battle for the player.
public sealed partial class BattleModel : IBattles
{
    bool IBattles.IsBusy => IsWaitingForBattle || IsActiveBattle;
    bool IBattles.IsInMenu => NavigationZL.Instance.CurrentScene == ScenesZL.MainMenu;
    bool IBattles.ShouldTrackEvents => BattleMaster.Instance.ShouldTrackEvents;
    bool IBattles.AwaitsGuild => BattleStarter is GuildChallengeBattleStarter { IsUnanswered: true };

    void IBattles.ChallengeRejected() => (BattleStarter as ChallengeBattleStarter)?.ChallengeRejected();

    object? IBattles.StartGuildChallenge() => IsReadyToStart(false) && StartGuildChallengeBattle(false) ? BattleStarter : null;

    void IBattles.DropGuildChallenge(object? begun)
    {
        if (begun == BattleStarter && BattleStarter is GuildChallengeBattleStarter { IsUnanswered: true })
            ClearActiveBattleStarter();
    }
}
