using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

public partial class LoginModel
{
    /// <summary>The response with which the models were filled.</summary>
    public WizardLoginResponse? LastResponse { get; private set; }

    /// <summary>Takes effect in the next update of the main thread.</summary>
    public void ProcessLoginResponse(WizardLoginResponse response, long loginId) => MainThreadInvoker.Invoke(() =>
    {
        switch (response.status)
        {
            case WizardLoginResponse.LoginStatus.LoginSuccess
                when response is { userInfo: not null, tutorialsProgress: not null }:
                Apply(response, loginId);
                break;
            case WizardLoginResponse.LoginStatus.RegistrationsClosed:
                LoginFailed(response.status);
                SessionZl.GameworldServer.Disconnect();
                break;
            default:
                SessionZl.GameworldServer.Disconnect();
                Toaster.Toast(NLocalization.Get("loginScreen_toast_loginFailed"));
                LoginFailed(response.status);
                break;
        }
    });

    /// <summary>Fills the models and raises the login event, which ends the login process.</summary>
    public void LoadState(WizardLoginResponse response)
    {
        FirstTimeLogin = response.tutorialsProgress?.numCompletedBattles == 0;
        if (FirstTimeLogin && LanguageUtil.FindBestLanguageBasedOnSystemLanguage().Code is "zh_HK" or "zh_TW")
            NLocalization.Instance.ChangeLanguage(LanguageUtil.FindLanguageBasedOnLocale("zh_TW"));
        NewLoginTimestamp = TimeUtils.ToEpochTimestamp(NTime.UtcNow);
        LastResponse = response;
        UserStateModel.Instance.Initialize(response);
        Dispatch(OnLoginDone);
    }

    private void Apply(WizardLoginResponse response, long loginId)
    {
        UserId = response.userInfo!.userId;
        LoginId = loginId;
        ActiveBattleId = response.activeBattle;
        Secret = response.secret;
        Name = response.userInfo.name;
        NameUser();
        ClientVersion = response.minimalVersion;
        GameMechanicsVersion = response.gameMechanicsVersion;
        LoadState(response);
        LogedInTime = NTime.UtcNow;
    }
}
