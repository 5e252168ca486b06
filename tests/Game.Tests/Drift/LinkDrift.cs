using Gloamcraft.Protocol;

namespace Gloamcraft.Game.Tests;

/// <summary>Actions for the account's links to other networks.</summary>
internal sealed class LinkDrift : DriftArea
{
    private const SocialNetworkType Network = SocialNetworkType.FACEBOOK;

    private static SocialNetworkModel Networks => SocialNetworkModel.Instance;

    [DriftAction]
    public bool LinkOrUnlink()
    {
        var member = $"Ada{Random.Next(9)}";
        ScriptedCircle.Enrol(Run.Play.Server, member);
        AccountManager.Instance.AddSocialNetworkManager((int)Network, new FacebookManager(new ScriptedNetwork(member)));
        var wasLinked = Networks.IsUserLinkedWithSocilaNetworkOnServer(Network);
        if (wasLinked)
            Networks.UnlinkWithSocialNetwork(Network);
        else
            Networks.LinkAndLoginWithSocialNetwork(Network, linkUser: true);
        Run.Play.Until(() => Networks.IsUserLinkedWithSocilaNetworkOnServer(Network) != wasLinked, "the link to change");
        return true;
    }
}
