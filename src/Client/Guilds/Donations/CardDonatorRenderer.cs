using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Shows a member and the number of cards donated.</summary>
public sealed class CardDonatorRenderer : NRenderer
{
    [Authored(Required = true)] private UILabel donatorNameLabel;
    [Authored(Required = true)] private NLocalizedLabel donatedCountLabel;

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data is not CardDonation donation)
            return;
        donatorNameLabel.Text = GuildsModel.Instance.GetSenderUser(donation.donorUserId).name;
        donatedCountLabel.SetLocalizationSettings("guild_card_donation_count_info", donation.numCards.ToStringLookup());
    }
}
