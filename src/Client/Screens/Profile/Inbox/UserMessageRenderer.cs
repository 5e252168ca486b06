namespace Gloamcraft.Client;

/// <summary>A mail with a title, a text, and optionally a picture and a button that opens a link.</summary>
public sealed class UserMessageRenderer : NRenderer
{
    private static readonly Dimension RoomForButton = new(64), RoomForImage = new(160), RoomForLetter = new(100);

    [Authored(Required = true)] private NLabel messageTitle;
    [Authored(Required = true)] private NLabel messageContent;
    [Authored(Required = true)] private NExternalImage externalImage;
    [Authored(Required = true)] private NGroup buttongGroup;
    [Authored(Required = true)] private NGroup messageButton;
    [Authored(Required = true)] private NGroup messageContentGroup;

    public float RendererHeight =>
        messageTitle.Height + messageContentGroup.ContentPaddingTop + messageContentGroup.ContentPaddingBottom
        + MathF.Max(messageContent.Height + buttongGroup.Height, externalImage.Height);

    private MailWrapper? Mail => Data as MailWrapper;

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(messageButton, MouseEvents.OnClick, () => Mail?.GoToUrl());
        SafeSubscribe(externalImage, NExternalImage.ImageShownChanged, () => externalImage.Visible = true);
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Mail is not { } mail)
            return;
        messageTitle.Label!.Text = mail.Title;
        messageContent.Label!.Text = mail.Message;
        messageContent.Label.ProcessTextImmediately();
        externalImage.Height = string.IsNullOrEmpty(mail.ImageUrl) ? RoomForLetter : RoomForImage;
        externalImage.ImageUrl = mail.ImageUrl;
        messageButton.VisibleAndEnabled = !string.IsNullOrWhiteSpace(mail.UrlToOpen);
        buttongGroup.Height = messageButton.Visible ? RoomForButton : 0f;
        messageContentGroup.ForceResize();
    }
}
