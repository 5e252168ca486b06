using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

public static class ChestCommands
{
    private const string Prefix = "Chests";
    private const int FramesUntilRewards = 90;

    [ExecutableCommand(Prefix)]
    public static void ClaimVictoryChest() => VictoryChestModel.Instance.ClaimVictoryChest();

    /// <summary>The server is not informed.</summary>
    [ExecutableCommand(Prefix)]
    public static void ReduceChestOpening(float minutes) => ChestModel.Instance.ReduceOpeningChestTimer(minutes);

    [ExecutableCommand(Prefix)]
    public static void AddVictoryChestPoints(int victoryPoints) =>
        Cheats.Grant(new() { victoryChestPoints = victoryPoints }, TakeVictoryChest);

    [ExecutableCommand(Prefix)]
    public static void ReduceVictoryChestTimer(int toSeconds) =>
        Cheats.Grant(new() { reduceVictoryChestTimer = Cheats.TimerCut(toSeconds) }, TakeVictoryChest);

    [ExecutableCommand("FreeGift")]
    public static void ReduceTimer(int forMinutes) => Cheats.ShortenFreeGiftTimer(forMinutes * 60_000L);

    /// <summary>Only shows the animation. The server grants nothing.</summary>
    [ExecutableCommand("Chest.")]
    public static void ClaimChest(ChestType chestType)
    {
        var popup =
            ClaimChestPopup.Show(ChestUtil.GetTemplatePath(chestType), releaseMutex: false, popHeader: true, onClose: null);
        MainThreadInvoker.InvokeAfterFrames(FramesUntilRewards, () =>
            popup.OrNull()?.ShowRewards([TestRewards.Cards(SpellType.Freeze, 10)]));
    }

    private static void TakeVictoryChest(GiveMeOrbsResponse answer) =>
        VictoryChestModel.Instance.SetState(answer.victoryChestPoints, new ServerTime(answer.victoryChestCooldownEndTime));
}
