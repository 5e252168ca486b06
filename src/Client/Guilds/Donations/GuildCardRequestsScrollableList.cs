using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The card requests with a divider between old and new ones. The divider is lower than the other rows.</summary>
public sealed class GuildCardRequestsScrollableList : NScrollableList
{
    public override float GetPrimaryRendererSize(object? item) => item is CardRequestInfo { id: GuildCardDonationTab.DividerId }
        ? ((GuildCardRequestRenderer)RendererTemplate!).CustomMessageHeight
        : base.GetPrimaryRendererSize(item);
}
