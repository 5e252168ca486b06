namespace Gloamcraft.Framework;

/// <summary>Whether push messages can reach this device.</summary>
public enum PushNotificationsState
{
    NotImplemented = -2,
    Unsupported = -1,
    Disabled = 0,
    Enabled = 1,
}
