namespace Gloamcraft.Client;

// The remaining methods that models can call. They are declared in an interface, because models cannot access the client's
// classes.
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
