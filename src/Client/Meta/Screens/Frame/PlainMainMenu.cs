/*
 * Wires two buttons to the battle model when it starts, then books the last battle's rating and
 * victory point in the client's models.
 */
namespace Gloamcraft.Client;

/// <summary>The main menu at its least: a match, a practice, and the trophies of the last battle.</summary>
[Shell]
public sealed class PlainMainMenu : Addon<NGroup>
{
    [Authored(Required = true)] private NComponent matchButton;
    [Authored(Required = true)] private NComponent practiceButton;

    protected override void EngineStart()
    {
        base.EngineStart();
        SafeSubscribe(matchButton, MouseEvents.OnClick, () => BattleModel.Instance.SearchForMultiplayerBattle());
        SafeSubscribe(practiceButton, MouseEvents.OnClick, () => BattleModel.Instance.StartPracticeBattle());
        // No last battle, or a difference of 0, adds nothing; a negative one passes, so -30 is
        // added as -30.
        if (BattleModel.Instance.LastBattleInfo is { RealRatingDiff: not 0 } last)
            UserModel.Instance.AddRatingOnClient(last.RealRatingDiff);
        // Both flags must hold: a multiplayer defeat earns no point.
        if (BattleModel.Instance.LastBattleInfo is { UserIsWinner: true, IsMultiplayer: true })
            VictoryChestModel.Instance.AddVictoryPoints(1);
    }
}
