using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Gets the player's identity from an external network, or from the device for a guest.</summary>
public sealed class SocialNetworkNode(LoginManager loginManager) : LoginFlowNode(loginManager)
{
    private int numberOfManagersInitialized;
    private int explicitLoginType;

    /// <summary>The network of the platform.</summary>
    public SocialNetworkType NativeSocialNetworkType { get; } =
        PlatformInfo.IsiOSPlatform ? SocialNetworkType.GAME_CENTER
        : PlatformInfo.IsAndroidPlatform ? SocialNetworkType.GOOGLE_PLUS
        : SocialNetworkType.GUEST;

    public void InitAllSNManagers(EventArgs args) => Later(() =>
    {
        var accounts = AccountManager.Instance;
        accounts.AddSocialNetworkManager((int)SocialNetworkType.GOOGLE_PLUS, new GoogleManager());
        accounts.AddSocialNetworkManager((int)SocialNetworkType.GUEST, new GuestManager());
        accounts.AddSocialNetworkManager((int)SocialNetworkType.VORHALE_LOGIN_ID, new GuestManager());
        accounts.AddSocialNetworkManager((int)SocialNetworkType.USER_PASS, new MagicSocialNetworkManager());
        accounts.Subscribe(AccountManager.SnManagerInitializationDone, OnManagerInitialized);
        accounts.InitSocialNetworkManager();
    });

    public void LoginToSocialNetwork(SocialNetworkType type)
    {
        explicitLoginType = (int)type;
        AccountManager.Instance.Subscribe(AccountManager.LoginToSnDone, OnLoggedIn);
        AccountManager.Instance.LoginToSocialNetwork(explicitLoginType);
    }

    public override void Release()
    {
        AccountManager.Instance.Unsubscribe(AccountManager.UserInfoLoaded, OnUserInfoLoaded);
        AccountManager.Instance.Unsubscribe(AccountManager.SnManagerInitializationDone, OnManagerInitialized);
        AccountManager.Instance.Unsubscribe(AccountManager.LoginToSnDone, OnLoggedIn);
    }

    private void OnManagerInitialized(EventArgs args)
    {
        if (++numberOfManagersInitialized < AccountManager.Instance.NumberOfManagers())
            return;
        AccountManager.Instance.Unsubscribe(AccountManager.SnManagerInitializationDone, OnManagerInitialized);
        Dispatch(LoginEvents.SnManagersInitialized);
    }

    private void OnLoggedIn(EventArgs args)
    {
        AccountManager.Instance.Unsubscribe(AccountManager.LoginToSnDone, OnLoggedIn);
        if (args is not AccountManager.SNProviderEventArgs { Success: true })
        {
            Fail(LoginInterruptCode.SNInitializationFailed);
            return;
        }
        AccountManager.Instance.Subscribe(AccountManager.UserInfoLoaded, OnUserInfoLoaded);
        AccountManager.Instance.LoadUserInfo(explicitLoginType);
    }

    private void OnUserInfoLoaded(EventArgs args)
    {
        AccountManager.Instance.Unsubscribe(AccountManager.UserInfoLoaded, OnUserInfoLoaded);
        if (args is AccountManager.SNProviderEventArgs { Success: true })
            Dispatch(LoginEvents.LoggedInToSocialNetworkAndLoadedUserData);
        else
            Fail(LoginInterruptCode.SNLoginFailed);
    }

    private void Fail(LoginInterruptCode code)
    {
        AccountRecovery.IsChosen = false;
        AnalyticsUtilTracker.LoginFlowSNError(code.ToString());
        LoginManager.HandleInterrupt(code);
    }
}
