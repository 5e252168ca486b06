using System.Globalization;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The identity of the logged-in player.</summary>
public partial class LoginModel : BaseModel<LoginModel>
{
    public static readonly EventType OnLoginDone = EventManager.CreateEventType();
    public static readonly EventType OnLoginFail = EventManager.CreateEventType();

    /// <summary>The player's id, or 0 when nobody is logged in.</summary>
    public long UserId { get; set; }
    public bool IsLoggedIn => UserId != 0;
    public string? Name { get; set; }

    /// <summary>True if no tutorial battle has been finished yet.</summary>
    public bool FirstTimeLogin { get; set; }

    /// <summary>The id of a battle that is still running on the server, or empty if there is none.</summary>
    public string? ActiveBattleId { get; set; }

    /// <summary>Proves to the battle server that a login or a datagram comes from this player.</summary>
    public long Secret { get; set; }
    public long NewLoginTimestamp { get; set; }
    public DateTime LogedInTime { get; set; }

    /// <summary>True if the models show a change that the server has refused. Only a new login corrects them.</summary>
    public bool IsOutdated { get; set; }

    /// <summary>True if the session has ended because the player has logged in elsewhere.</summary>
    public bool IsLoggedInElsewhere { get; private set; }

    /// <summary>The version that the server requires.</summary>
    public int GameMechanicsVersion { get; set; }
    public int ClientVersion { get; set; }
    public long LoginId { get; set; }

    public static Action? AfterLogout { get; set; }

    /// <summary>Removes all data of the player: popups, models, sessions and battles.</summary>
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
        FirstTimeLogin = IsOutdated = IsLoggedInElsewhere = false;
        GameMechanicsVersion = ClientVersion = 0;
        LastResponse = null;
    }

    /// <summary>These models must subscribe before the login, because some pushes arrive together with it.</summary>
    public void Initialize()
    {
        WalletModel.Instance.SubscribeAll();
        ChestModel.Instance.SubscribeAll();
        Handlers.LoggedInElsewhere.Subscribe((_, _) => IsLoggedInElsewhere = true);
    }

    /// <summary>The status of the event contains the server's reason.</summary>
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
