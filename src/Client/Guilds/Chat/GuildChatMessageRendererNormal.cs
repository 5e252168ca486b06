using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// A message from a member in a speech bubble next to the member's picture. The player's own messages are on the right.
/// </summary>
public sealed class GuildChatMessageRendererNormal : NRenderer
{
    /// <summary>How often the time since the message is updated while the chat is open.</summary>
    private const float SecondsBetweenUpdates = 15;

    private static readonly Dimension LeastBubbleHeight = new(65), RoomForWords = new(400), Gap = new(8);

    [Authored(Required = true)] private NGroup normalMessageMainGroup;

    /// <summary>The minimum share of the width that stays free on the opposite side.</summary>
    [Authored] private float normalMessageMainOffset;
    [Authored(Required = true)] private UISprite normalMessageMainBackground;
    [Authored(Required = true)] private AvatarGroup normalMessageAvatarGroup;
    [Authored(Required = true)] private NLabel userNameLabel;
    [Authored(Required = true)] private NLabel normalMessageLabel;
    [Authored(Required = true)] private NLocalizedLabel normalMessageTimestampLabel;

    /// <summary>The space above and below the text.</summary>
    [Authored] private Dimension contentOffset;

    /// <summary>Returns the height of the row.</summary>
    public float RefreshNormalMessageTextAndHeight(ChatMessage message)
    {
        var words = normalMessageLabel.Label!;
        words.Text = message.msg ?? "";
        userNameLabel.Width = WidestBubble - 2 * Margin;
        normalMessageLabel.Resize(userNameLabel.Width, RoomForWords);
        words.ProcessTextImmediately();
        float name = userNameLabel.Height, text = name + words.PrintedTextSize.y;
        var bubble = MathF.Max(LeastBubbleHeight, text + 2 * contentOffset.ActualValue);
        userNameLabel.LayoutSettings!.TopOffset.SetAbsolute((bubble - text) / 2);
        normalMessageTimestampLabel.LayoutSettings!.TopOffset.SetAbsolute((bubble - text) / 2);
        normalMessageLabel.LayoutSettings!.TopOffset.SetAbsolute((bubble - text) / 2 + name);
        normalMessageMainGroup.Height = bubble;
        normalMessageLabel.Height = (bubble + text) / 2 - name;
        return Height = bubble + Gap;
    }

    /// <summary>The space on each side of the text.</summary>
    private float Margin => normalMessageLabel.LayoutSettings!.LeftOffset.Value;

    private float WidestBubble => Width * (1 - normalMessageMainOffset) - RoomForAvatar;

    private float RoomForAvatar =>
        normalMessageAvatarGroup.Width + ((NHorizontalLayout)normalMessageMainGroup.Layout).HorizontalGap;

    protected override void OnStart()
    {
        base.OnStart();
        this.OnButton(normalMessageAvatarGroup, "UI_GUILD_CHAT_AVATAR",
            () => GuildExits.ShowProfile(this, GuildChatModel.UserIdOf((Data as ChatMessage)?.senderId)));
        Repeat(SecondsBetweenUpdates, DataChanged);
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data is not ChatMessage message)
            return;
        var sender = GuildsModel.Instance.GetSenderUser(message.senderId);
        normalMessageAvatarGroup.ShowMember(sender);
        userNameLabel.Label!.Text = sender.name + ":";
        userNameLabel.Visible = !IsOwn(message);
        normalMessageTimestampLabel.LocalizationMethod = () =>
            TimeUtilsZl.GetDescriptiveTime(TimeUtils.TimeSpanBetweenEpochs(Game.Clock.CurrentTime, (long)message.time));
        RefreshNormalMessageTextAndHeight(message);
        TakeSide(IsOwn(message));
    }

    private static bool IsOwn(ChatMessage message) => GuildChatModel.UserIdOf(message.senderId) == UserModel.Instance.UserId;

    private void TakeSide(bool isRight)
    {
        ((NHorizontalLayout)normalMessageMainGroup.Layout).ReverseSort = isRight;
        normalMessageMainBackground.FlipHorizontal = isRight;
        normalMessageMainBackground.SpriteName = isRight ? "ui_guilds_bubble_own" : "ui_guilds_bubble";
        // The bubble is as wide as the text, or as the name and the time above it.
        var name = isRight ? 0 : PrintedWidth(userNameLabel) + 3 * Gap;
        var words = MathF.Max(normalMessageLabel.Label!.PrintedTextSize.x, name + PrintedWidth(normalMessageTimestampLabel));
        var taken = RoomForAvatar + MathF.Min(WidestBubble, words + 2 * Margin);
        Stretch(normalMessageMainGroup.LayoutSettings!, isRight, 0, Width - taken);
        ForceResize();
        normalMessageMainGroup.ForceResize();
        normalMessageLabel.Parent!.ForceResize();
    }

    private static float PrintedWidth(NLabel label)
    {
        label.Label!.ProcessTextImmediately();
        return label.Label.PrintedTextSize.x;
    }

    private static void Stretch(NLayoutSettings place, bool isRight, float fromOwnSide, float fromOther)
    {
        place.LeftOffset.SetAbsolute(isRight ? fromOther : fromOwnSide);
        place.RightOffset.SetAbsolute(isRight ? fromOwnSide : fromOther);
    }
}
