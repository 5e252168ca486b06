namespace Gloamcraft.Framework;

/// <summary>Under which names a login is remembered on the device.</summary>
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
