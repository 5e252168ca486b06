using System.Diagnostics.CodeAnalysis;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The function of the replay button wherever a past battle is shown.</summary>
public static class Replays
{
    /// <summary>With other game mechanics, the recorded actions would lead to a different battle.</summary>
    public static bool CanRun([NotNullWhen(true)] BattleHistoryInfo? battle) =>
        battle?.leftPlayer is { } player && player.gameMechanicsVersion == VersionSettingsZL.Instance!.GameMechanicsVersion;

    /// <param name="buttons">Disabled while the recording is being fetched.</param>
    public static void Start(BattleHistoryInfo battle, params NComponent[] buttons)
    {
        Array.ForEach(buttons, button => button.Clickable = false);
        var request = new GetReplayRequest { battleId = battle.battleId };
        Handlers.GetMatchReplay.Ask(request, replay =>
        {
            // The recording is ignored if the player has left the screen or has started another replay.
            if (!buttons[0].Alive() || !BattleModel.Instance.IsReadyToStart(false)
                || replay.status == SimpleStatus.Success && BattleModel.Instance.StartMatchReplay(replay))
            {
                return;
            }
            Array.ForEach(buttons, button => button.Clickable = true);
            Toaster.ToastLocalized("battle_history_load_failed");
        });
    }

    /// <param name="isAtSide">If true, the hint is shown to the right of the button, otherwise above it.</param>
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
