using System.Globalization;

namespace Gloamcraft.Models;

/// <summary>The login for developers, by user id or by name and password.</summary>
public class MagicSocialNetworkManager : AbstractSocialNetworkManager
{
    private Action? onSuccess;
    private Action? onError;
    private bool isLoggedIn;

    /// <summary>The secret that the account server accepts from developers. The program can set another one at startup.</summary>
    public static string MagicValidationData { get; set; } = "tkrovanEw7beFq3ml8$";

    public override bool IsLoggedIn => isLoggedIn;

    /// <summary>True if the last login was by user id.</summary>
    public bool IsMagicLogin { get; private set; }

    /// <summary>
    /// Raises an event that asks for the user name, and waits for <see cref="SetUserId"/> or
    /// <see cref="SetUserNameAndPass"/>.
    /// </summary>
    public override void Login(List<string>? permissions, Action? loginCallback, Action? onError, bool forceLogin)
    {
        onSuccess = loginCallback;
        this.onError = onError;
        AccountManager.Instance.Dispatch(
            AccountManager.UserNameAndPassNeeded, new EventArgs(AccountManager.Instance, true, true));
    }

    public void SetUserId(string? userId)
    {
        if (!long.TryParse(userId, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out _))
            OnError();
        else
            LogIn(new SocialNetworkUser { Id = userId, Username = "user-" + userId, ValidationData = MagicValidationData }, true);
    }

    public void SetUserNameAndPass(string? userName, string? pass)
    {
        if (string.IsNullOrWhiteSpace(userName) || string.IsNullOrWhiteSpace(pass))
            OnError();
        else
            LogIn(new SocialNetworkUser { Id = userName, Username = userName, ValidationData = pass }, false);
    }

    public void OnSuccess() => onSuccess?.Invoke();

    public void OnError() => onError?.Invoke();

    private void LogIn(SocialNetworkUser user, bool byId)
    {
        isLoggedIn = true;
        IsMagicLogin = byId;
        loggedInUser = user;
        cachedUsers[user.Id!] = user;
        OnSuccess();
    }
}
