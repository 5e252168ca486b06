using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// Shows a countdown while the battle server waits for the opponent. If the opponent does not connect in time, a new battle
/// against a bot begins. A battle that was interrupted by a server failure continues without the opponent.
/// </summary>
public sealed class BattleWaitingToConnectPopup : Popup
{
    private const string TemplatePath = "UIPrefabs/Battle/BattleWaitingToConnectPopup";

    private static BattleWaitingToConnectPopup? instance;

    [Authored(Required = true)] private NLabel timer;
    [Authored(Required = true)] private NLocalizedLabel outlook;
    private Session? battleServer;

    public static void Show()
    {
        if (instance.Alive())
            return;
        var popup = instance = GuiUtil.InstantiatePopup<BattleWaitingToConnectPopup>(TemplatePath)!;
        if (BattleMaster.Instance.Simulator is { BattleData.ReconnectTime: > 0 } or { NumberOfTicksDone: > 0 })
            popup.outlook.KeyTemplate = "battle_waiting_to_connect_again";
        popup.battleServer = SessionZl.BattleServer;
        popup.battleServer.Subscribe(MessageCodeZL.WAITING_TIME_BROADCAST, popup.OnTimeLeft);
        popup.DisplayPopup();
    }

    public static void Close() => instance.OrNull()?.Close(true);

    /// <summary>The player cannot close this popup.</summary>
    public override void PerformDefaultAction()
    {
    }

    protected override void OnClose()
    {
        base.OnClose();
        Forget();
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        Forget();
    }

    private void Forget()
    {
        battleServer?.Unsubscribe(MessageCodeZL.WAITING_TIME_BROADCAST, OnTimeLeft);
        if (instance == this)
            instance = null;
    }

    private void OnTimeLeft(int handlerCode, object? message)
    {
        var news = (WaitingTimeLeftBroadcast)message!;
        var left = TimeSpan.FromMilliseconds(news.waitingTimeLeftMillis);
        timer.Label!.Text = $"{left.Minutes:00}:{left.Seconds:00}";
        if (!news.waitingTimeExpired)
            return;
        Close(true);
        BattleMaster.Instance.Simulator?.DeclareWinner(BattleMaster.Instance.UserPlayerOwner);
    }
}
