using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Ties the game account to the player's accounts on outside networks.</summary>
[Shell]
public partial class SocialNetworkModel : BaseWizardModel<SocialNetworkModel>
{
    /// <summary>The preference that holds the player's name on the games service.</summary>
    public const string SnName = "SocialNetworkName";

    /// <summary>With <see cref="SocialNetworkEventArgs"/>.</summary>
    public static readonly EventType OnLinkingDone = EventManager.CreateEventType("On Linking Done");

    public enum ErrorType
    {
        ERROR_DURING_LOGIN_TO_SN = 0,
        ERROR_ACCOUNT_IN_USE = 1,
        ERROR_SERVER_RETURN_ERROR = 2,
    }

    /// <summary>What the server has linked with this account.</summary>
    public List<SocialNetworkLoginInfo> SocialNetworkLoginInfoList { get; } = [];

    [Shell]
    public void Initialize()
    {
    }

    [Shell] public bool IsUserLinkedWithSocilaNetwork(SocialNetworkType type) => false;

    [Shell]
    public void LinkAndLoginWithSocialNetwork(SocialNetworkType type, bool linkUser)
    {
    }

    [Shell]
    public void UnlinkWithSocialNetwork(SocialNetworkType type)
    {
    }

    public sealed class SocialNetworkEventArgs(SocialNetworkType type, bool success, bool linkingChosen, ErrorType errorType)
        : EventArgs(Instance, false, true)
    {
        public SocialNetworkType SNType => type;
        public bool Success => success;

        /// <summary>False for an unlink.</summary>
        public bool LinkingChosen => linkingChosen;
        public ErrorType ErrorType => errorType;
    }
}
