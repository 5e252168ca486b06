using System.Globalization;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// Starts the login of its scene. For a developer login it shows a form that asks for a user id and a server, or for a user
/// name and a password.
/// </summary>
public sealed class LoginValidatorZL : SceneBehaviourProxyEventDispatcher
{
    [Authored(Required = true)] private TextFieldWithDefaultValue? usernameTextField;
    [Authored(Required = true)] private NTextField? passwordTextField;
    [Authored(Required = true)] private TextFieldWithDefaultValue? userIdTextField;
    [Authored(Required = true)] private TextFieldWithDefaultValue? osAddressTextField;
    [Authored(Required = true)] private NGroup? userPassLoginRoot;
    [Authored(Required = true)] private NGroup? magicLoginRoot;
    [Authored(Required = true)] private NGroup? loginUserPassButton;
    [Authored(Required = true)] private NGroup? magicLoginButton;
    [Authored(Required = true)] private NGroup? toggleLoginModeButton;
    [Authored(Required = true)] private LoginControllerZL? loginController;
    [Authored(Required = true)] private NComponent? progressBar;
    private string username = "";
    private string userId = "";
    private string osAddress = "";
    private int osPort;
    private bool subscribed;
    private bool credentialsRequired;
    private bool isMagicLogin = true;

    public string Username => username;

    public bool IsDataReady => !string.IsNullOrWhiteSpace(isMagicLogin ? userId : username);

    private static MagicSocialNetworkManager? Developer =>
        AccountManager.Instance.GetSocialNetworkManager((int)SocialNetworkType.USER_PASS) as MagicSocialNetworkManager;

    public void EnableLogin()
    {
        toggleLoginModeButton!.VisibleAndEnabled = magicLoginRoot!.VisibleAndEnabled =
            userPassLoginRoot!.VisibleAndEnabled = false;
        progressBar!.Visible = true;
        loginController!.EngineEnabled = true;
    }

    public void CredentialsRequired(EventArgs args)
    {
        if (IsDataReady)
        {
            FinishLogin();
            return;
        }
        ShowForm();
        SubscribeToButtons();
        credentialsRequired = true;
        loginController!.Dispatch(
            LoginEvents.LoginProgressChanged, new LoginProgressChangedArgs(this, LoginProgress.ProgressStopped));
    }

    protected override void EngineStart()
    {
        EnableLogin();
        SafeSubscribe(AccountManager.Instance, AccountManager.UserNameAndPassNeeded, CredentialsRequired);
    }

    private void ShowForm()
    {
        progressBar!.Visible = false;
        toggleLoginModeButton!.VisibleAndEnabled = true;
        magicLoginRoot!.VisibleAndEnabled = isMagicLogin;
        userPassLoginRoot!.VisibleAndEnabled = !isMagicLogin;
    }

    private void SubscribeToButtons()
    {
        if (subscribed)
            return;
        subscribed = true;
        foreach (var (button, onClick) in new (NGroup, Action)[]
            { (toggleLoginModeButton!, Toggle), (loginUserPassButton!, UserPassClicked), (magicLoginButton!, MagicLoginClicked) })
        {
            SafeSubscribe(button, MouseEvents.OnClick, () =>
            {
                AudioUtil.PostGenericButtonReleased();
                onClick();
            });
            SafeSubscribe(button, MouseEvents.OnPress, AudioUtil.OnGenericButtonPress);
        }
    }

    private void Toggle()
    {
        isMagicLogin = !isMagicLogin;
        ShowForm();
    }

    private void UserPassClicked()
    {
        if (!usernameTextField!.IsSet)
            return;
        username = usernameTextField.Trimmed;
        DoLogin();
    }

    private void MagicLoginClicked()
    {
        if (!userIdTextField!.IsSet)
            return;
        userId = osAddress = "";
        osPort = 0;
        if (!long.TryParse(userIdTextField.Trimmed, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out _))
        {
            Toaster.Toast("Enter a valid user id!");
            return;
        }
        if (osAddressTextField!.IsSet && osAddressTextField.Trimmed.Split(':', 2) is [var address, var port]
            && !ReadAddress(address, port))
        {
            return;
        }

        userId = userIdTextField.Trimmed;
        DoLogin();
    }

    private bool ReadAddress(string address, string port)
    {
        if (address.Length == 0)
        {
            Toaster.Toast("Enter valid OS Address!");
        }
        else if (!int.TryParse(port, NumberStyles.None, CultureInfo.InvariantCulture, out osPort))
        {
            Toaster.Toast("Given port is not valid!");
        }
        else
        {
            osAddress = address;
            return true;
        }
        return false;
    }

    private void DoLogin()
    {
        EnableLogin();
        if (credentialsRequired)
            FinishLogin();
    }

    private void FinishLogin()
    {
        if (!isMagicLogin)
        {
            Developer?.SetUserNameAndPass(username, passwordTextField!.Text);
            return;
        }
        if (!string.IsNullOrWhiteSpace(osAddress))
            LocationSettings.Instance.OverseerAddress = osAddress;
        if (osPort != 0)
            LocationSettings.Instance.OverseerPort = osPort;
        Developer?.SetUserId(userId);
    }
}
