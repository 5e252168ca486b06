namespace Gloamcraft.Client;

// The rest of what the models may ask. They cannot see the classes that answer here.
public sealed partial class BattleModel : IBattleModel
{
    IEventDispatcher IBattleModel.BattleMaster => BattleMaster.Instance;
    bool IBattleModel.BattleHasStarted => BattleMaster.Instance.BattleHasStarted;
    bool IBattleModel.ShouldTrackEvents => BattleMaster.Instance.ShouldTrackEvents;
    Camera? IBattleModel.BattleCamera => BattleCameraController.Camera3D;
    bool IBattleModel.IsInMainMenu => NavigationZL.Instance.CurrentScene == ScenesZL.MainMenu;
    object? IBattleModel.BattleStarter => BattleStarter;
    bool IBattleModel.HasUnansweredGuildChallenge => BattleStarter is GuildChallengeBattleStarter { IsUnanswered: true };

    void IBattleModel.ChallengeRejected() => (BattleStarter as ChallengeBattleStarter)?.ChallengeRejected();
}
