using System.Diagnostics.CodeAnalysis;

namespace Gloamcraft.Server;

/// <summary>Translates the keys in news and offers into the player's language. Clients show these texts as they are.</summary>
internal sealed class ServerTexts(Player player)
{
    private readonly Func<string, string, string?>? texts = player.Transaction.Server.Options.Texts;
    private readonly string language = player.Transaction.Server.Accounts.Find(player.Id)?.Language ?? "";

    /// <summary>Returns the text for the key, or the argument itself if it is no key.</summary>
    [return: NotNullIfNotNull(nameof(key))]
    public string? Of(string? key) => key == null ? null : texts?.Invoke(language, key) ?? key;

    public void Translate(Protocol.Mail mail)
    {
        mail.titleText = Of(mail.titleText);
        mail.messageText = Of(mail.messageText);
        mail.buttonText = Of(mail.buttonText);
        mail.scaleLabelLeftText = Of(mail.scaleLabelLeftText);
        mail.scaleLabelRightText = Of(mail.scaleLabelRightText);
        mail.openEndedQuestionText = Of(mail.openEndedQuestionText);
    }

    public void Translate(Protocol.LocalizationInfo offer)
    {
        offer.Title = Of(offer.Title);
        offer.Description = Of(offer.Description);
        offer.XValueLabel = Of(offer.XValueLabel);
        offer.LimitedOfferDescription = Of(offer.LimitedOfferDescription);
        offer.ConfirmPopupTitle = Of(offer.ConfirmPopupTitle);
        offer.ConfirmPopupDescription = Of(offer.ConfirmPopupDescription);
        offer.ConfirmPopupContains = Of(offer.ConfirmPopupContains);
    }
}
