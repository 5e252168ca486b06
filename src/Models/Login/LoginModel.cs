using System.Globalization;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>Who is logged in.</summary>
public partial class LoginModel : BaseModel<LoginModel>
{
    public static readonly EventType OnLoginDone = EventManager.CreateEventType();
    public static readonly EventType OnLoginFail = EventManager.CreateEventType();

    /// <summary>The player's number in the game; 0 when nobody is logged in.</summary>
    public long UserId { get; set; }
    public bool IsLoggedIn => UserId != 0;
    public string? Name { get; set; }

    /// <summary>No tutorial battle is finished yet.</summary>
    public bool FirstTimeLogin { get; set; }

    /// <summary>A battle that still runs on the server; empty when there is none.</summary>
    public string? ActiveBattleId { get; set; }

    /// <summary>Proves to the battle server that a login or a datagram is this player's.</summary>
    public long Secret { get; set; }
    public long NewLoginTimestamp { get; set; }
    public DateTime LogedInTime { get; set; }

    /// <summary>What the server demands.</summary>
    public int GameMechanicsVersion { get; set; }
    public int ClientVersion { get; set; }
    public long LoginId { get; set; }

    public static Action? AfterLogout { get; set; }

    /// <summary>Nothing of a player is left: popups, models, sessions, battles.</summary>
    public static void ClearAllModelsAndData()
    {
        PopupManager.Instance.Clear();
        UserStateModel.Instance.Clear();
        SocialNetworkModel.Instance.Clear();
        Instance.Clear();
        WalletModel.Instance.Clear();
        PaidPremiumCurrencyModel.Instance.Clear();
        PopupScheduler.Instance.Clear();
        Session.ClearSessionFactory();
        IBattleModel.Instance.Clear();
    }

    public override void Clear()
    {
        base.Clear();
        UserId = Secret = NewLoginTimestamp = LoginId = 0;
        Name = ActiveBattleId = null;
        FirstTimeLogin = false;
        GameMechanicsVersion = ClientVersion = 0;
        LastResponse = null;
    }

    /// <summary>Pushes that come with the login must find their listeners.</summary>
    public void Initialize()
    {
        WalletModel.Instance.SubscribeAll();
        ChestModel.Instance.SubscribeAll();
    }

    /// <summary>The event carries the server's reason as its status.</summary>
    public void LoginFailed(WizardLoginResponse.LoginStatus reason) =>
        Dispatch(OnLoginFail, new EventArgsWithStatus(this, false, (int)reason, true, true));

    public void Logout()
    {
        SessionZl.GameworldServer.Disconnect();
        BattleServerLoginModel.Instance.Kill();
        ClearAllModelsAndData();
        Services.CrashReporter.SetKey("user", "");
        AfterLogout?.Invoke();
    }

    private void NameUser()
    {
        VorhaleAnalytics.Instance.UserId = UserId;
        Services.CrashReporter.SetKey("user", UserId.ToString(CultureInfo.InvariantCulture));
        Services.CrashReporter.SetKey("user name", Name ?? "");
    }
}
