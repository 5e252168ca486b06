using System.Diagnostics.CodeAnalysis;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>What the play button of a past battle does, wherever it stands.</summary>
public static class Replays
{
    /// <summary>Under other rules the recorded moves would make another battle.</summary>
    public static bool CanRun([NotNullWhen(true)] BattleHistoryInfo? battle) =>
        battle?.leftPlayer is { } player && player.gameMechanicsVersion == VersionSettingsZL.Instance!.GameMechanicsVersion;

    /// <param name="buttons">They take no click while the recording is fetched.</param>
    public static void Start(BattleHistoryInfo battle, params NComponent[] buttons)
    {
        Array.ForEach(buttons, button => button.Clickable = false);
        var request = new GetReplayRequest { battleId = battle.battleId };
        Handlers.GetMatchReplay.Ask(request, replay =>
        {
            // Who has left meanwhile, or watches another one by now, doesn't want it any more.
            if (!buttons[0].Alive() || !BattleModel.Instance.IsReadyToStart(false)
                || replay.status == SimpleStatus.Success && BattleModel.Instance.StartMatchReplay(replay))
            {
                return;
            }
            Array.ForEach(buttons, button => button.Clickable = true);
            Toaster.ToastLocalized("battle_history_load_failed");
        });
    }

    /// <param name="isAtSide">The hint stands to the right of the button, not above it.</param>
    public static void ExplainObsolete(NComponent button, bool isAtSide)
    {
        const HintController.CloseStrategy closing = HintController.CloseStrategy.AnyClickOrDrag;
        var title = NLocalization.Get("battle_history_obsolete_title");
        var text = NLocalization.Get("battle_history_obsolete_description");
        var edge = isAtSide ? NComponentPosition.CenterRight : NComponentPosition.TopCenter;
        var point = NComponentPositioningHelper.ToRootSpace(button, edge);
        if (isAtSide)
            PointLeftHint.Show(title, text, point, closing, 0f);
        else
            PointDownHint.Show(title, text, point, closing, 0f);
    }
}
