using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Ties the game account to the player's accounts on outside networks.</summary>
[Shell]
public partial class SocialNetworkModel : BaseWizardModel<SocialNetworkModel>
{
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
}
