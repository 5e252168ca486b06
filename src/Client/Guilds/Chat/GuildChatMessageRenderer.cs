using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.ChatMessageType;

namespace Gloamcraft.Client;

/// <summary>A row of the chat. It contains a view for each kind of message and shows the matching one.</summary>
public sealed class GuildChatMessageRenderer : NRenderer
{
    [Authored(Required = true)] private GuildChatMessageRendererNormal normalMessage;
    [Authored(Required = true)] private GuildChatMessageRendererNotification notificationMessageContent;
    [Authored(Required = true)] private GuildChatMessageRendererChallange clanBattleRequestMessageContent;
    [Authored(Required = true)] private GuildChatMessageRendererReplay battleReplayMessageContent;
    [Authored(Required = true)] private GuildChatMessageRendererCustom customMessageContent;

    private NRenderer? shownView;

    /// <summary>Returns null for a kind of message without a view. Calling this does not mark the message as read.</summary>
    public float? HeightFor(ChatMessage message) =>
        message.type == (int)BasicMessage ? normalMessage.RefreshNormalMessageTextAndHeight(message) : ViewOf(message)?.Height;

    protected override void OnStart()
    {
        base.OnStart();
        GuildChatModel.Instance.ExMembersFetched += OnExMembersFetched;
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        GuildChatModel.Instance.ExMembersFetched -= OnExMembersFetched;
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data is not ChatMessage message)
            return;
        ShowView(message);
        if (GuildsScreen.IsShowingTab(GuildsScreen.GuildChatTabIndex))
            GuildChatModel.Instance.RefreshLastUnreadChatMessage(message);
    }

    private void OnExMembersFetched()
    {
        if (Data is ChatMessage message)
            ShowView(message);
    }

    private void ShowView(ChatMessage message)
    {
        var view = ViewOf(message);
        if (view != shownView)
            shownView?.VisibleAndEnabled = false;
        shownView = view;
        view?.VisibleAndEnabled = true;
        view?.Data = message;
    }

    private NRenderer? ViewOf(ChatMessage message) => (ChatMessageType)message.type switch
    {
        BasicMessage => normalMessage,
        JoinMessage or PromotionMessage or ClanCreatedMessage => notificationMessageContent,
        CustomMessage => customMessageContent,
        FriendlyBattleMessage => clanBattleRequestMessageContent,
        BattleReplayShareMessage => battleReplayMessageContent,
        _ => null,
    };
}
