using static Gloamcraft.Models.HelpshiftModel;

namespace Gloamcraft.Client;

/// <summary>One message of the support chat. The player's messages are on the left and those of the staff on the right.</summary>
public sealed class HelpshiftChatRenderer : NRenderer
{
    [Authored(Required = true)] private NGroup messageGroup;
    [Authored(Required = true)] private NLabel messageText, timeLabel;
    [Authored(Required = true)] private NComponent arrowLeft, arrowkRight;
    [Authored(Required = true)] private HelpshiftRatingRenderer ratingRendererPrefab;
    [Authored] private Color32 textColorLeft, textColorRight, bubbleColorLeft, bubbleColorRight;
    [Authored] private Dimension minLabelWidth = new(350), maxLabelWidth, ratingRendererWidth, ratingRendererHeight;

    private HelpshiftRatingRenderer? ratingRenderer;

    public float RatingRendererHeight => ratingRendererHeight;

    /// <summary>Lays out the text and returns the size of its bubble.</summary>
    public Vector2 Measure(string text)
    {
        var label = messageText.Label!;
        messageText.Width = maxLabelWidth;
        label.Text = text;
        label.ProcessTextImmediately();
        return new Vector2(
            MathF.Max(
                minLabelWidth, label.PrintedTextSize.x + messageGroup.ContentPaddingLeft + messageGroup.ContentPaddingRight),
            messageText.Height + messageGroup.ContentPaddingTop + messageGroup.ContentPaddingBottom);
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data is not HelpshiftChatData { IsReplyMessage: var isReply } message)
            return;

        arrowLeft.Visible = !isReply;
        arrowkRight.Visible = isReply;
        messageText.Label!.Color = isReply ? textColorRight : textColorLeft;
        foreach (var part in (NComponent[])[messageGroup.Background!, arrowLeft, arrowkRight])
            part.Widget!.Color = isReply ? bubbleColorRight : bubbleColorLeft;
        timeLabel.Label!.pivot = isReply ? Pivot.Right : Pivot.Left;
        PlaceBubble(message.IsRatingMessage ? ratingRendererWidth : Measure(message.Message).x, isReply);

        messageText.Visible = !message.IsRatingMessage;
        ratingRenderer?.VisibleAndEnabled = message.IsRatingMessage;
        if (message.IsRatingMessage)
            ShowRating(message);
        else
            ShowTime(message);
    }

    private void PlaceBubble(float width, bool onTheRight)
    {
        var place = messageGroup.LayoutSettings!;
        (onTheRight ? ref place.RightOffset : ref place.LeftOffset).SetAbsolute(0);
        (onTheRight ? ref place.LeftOffset : ref place.RightOffset).SetInactive();
        messageGroup.Width = width;
        ForceResize();
        messageGroup.ForceResize();
    }

    /// <summary>Several messages within a minute show the time only once, at the last of them.</summary>
    private void ShowTime(HelpshiftChatData message)
    {
        var next = List?.DataProvider is { } items && Index + 1 < items.Count
            ? ((HelpshiftChatData)items[Index + 1]!).Time
            : NTime.Now;
        FadeAnimator.StopFading(timeLabel);
        timeLabel.Visible = (next - message.Time).Minutes > 0;
        timeLabel.Alpha = 1;
        timeLabel.Label!.Text = $"{message.Time.ToLocalizedDateString()} {message.Time.ToLocalizedTimeString()}";
    }

    private void ShowRating(HelpshiftChatData message)
    {
        ratingRenderer ??= messageGroup.InstantiateChild<HelpshiftRatingRenderer>(ratingRendererPrefab)!;
        ratingRenderer.SetThankYouLabel(timeLabel);
        ratingRenderer.Data = message;
        messageGroup.ForceResize();
    }
}
