using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The card requests, and the lower row that divides the new ones from the old.</summary>
public sealed class GuildCardRequestsScrollableList : NScrollableList
{
    public override float GetPrimaryRendererSize(object? item) => item is CardRequestInfo { id: GuildCardDonationTab.DividerId }
        ? ((GuildCardRequestRenderer)RendererTemplate!).CustomMessageHeight
        : base.GetPrimaryRendererSize(item);
}
