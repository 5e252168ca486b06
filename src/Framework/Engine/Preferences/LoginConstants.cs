namespace Gloamcraft.Framework;

/// <summary>Keys under which the login is stored on the device.</summary>
public static class LoginConstants
{
    public const string LastIdKey = "LAST_ID";
    public const string LastValidationDataKey = "LAST_VALIDATION_DATA";
    public const string GhostUserAndPhoneIdKey = "GhostUserAndPhoneIdKey";

    public static void ForgetLogin()
    {
        Storage.Instance.ClearKey(LastIdKey);
        Storage.Instance.ClearKey(LastValidationDataKey);
    }
}
