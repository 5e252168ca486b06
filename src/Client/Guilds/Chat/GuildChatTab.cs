using System.Linq;
using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.FriendlyBattleRequestInfo;

namespace Gloamcraft.Client;

/// <summary>The chat of the player's guild. It also shows friendly battles.</summary>
public sealed class GuildChatTab : GuildFeedTab
{
    [Authored(Required = true)] private NTextFieldWithHint messageInput;
    [Authored(Required = true)] private NGroup challengeButton;
    [Authored(Required = true)] private NComponent chatButton;

    /// <summary>Explains why nobody writes. It is shown while the messages don't need its space.</summary>
    [Authored(Required = true)] private NComponent computersSign;

    /// <summary>Sorted by time. Messages with the same time keep the order in which they arrived.</summary>
    private List<ChatMessage> renderedMessages = [];
    private ChatHistory? openedHistory;

    /// <summary>Whether the player was told that computer players don't chat.</summary>
    private bool knowsComputers;

    protected override long LastReadTime => (long)Chat.GuildChatLastReadMessageTime;
    protected override int DividerIndex => renderedMessages.FindIndex(IsDivider);
    protected override int FirstRowInView => messageList.FirstVisibleRendererIndex;
    protected override int LastRowInView => messageList.LastVisibleRendererIndex;

    private static string ChallengeSound => Chat.IsChallengingGuild ? "UI_GUILD_CHALLENGE_CANCEL" : "UI_GUILD_CHALLENGE";

    public override void Initialize()
    {
        base.Initialize();
        messageInput.MaximumNumberOfCharacters = Chat.MaximumMessageLength;
        // A friendly battle may have interrupted the player while typing, so the draft is restored.
        messageInput.Text = Chat.Draft;
        this.OnButton(chatButton, "UI_GUILD_CHAT", messageInput.TakeFocus);
        SafeSubscribe(messageInput, TextInputEvents.OnTextChanged, () => Chat.Draft = messageInput.Text ?? "");
        SafeSubscribe(messageInput, TextInputEvents.OnTextSubmitted, SendChatMessage);
        SafeSubscribe(messageInput, TextInputEvents.OnTextInputCancelled, ClearInput);
        // There is no on-screen keyboard that would have to be closed, so the field keeps the focus for the next message.
        messageInput.Entered += messageInput.TakeFocus;
        this.OnButton(challengeButton, () => ChallengeSound, OnChallengeButtonClick);
        SafeSubscribe(Guilds, GuildsModel.GuildBattleRequestUpdated, OnBattleRequestUpdated);
        SafeSubscribe(Guilds, GuildsModel.ChallengingGuildChanged, RefreshChallengeButton);
        Chat.NewMessage += OnNewMessage;
        Chat.DraftRestored += ShowDraft;
        messageList.AddResizeHeightAction(_ => RefreshSign());
    }

    public override void Selected()
    {
        base.Selected();
        spinnerGroup!.Visible = !Guilds.GuildInitialized || !Chat.IsLoggedIn && renderedMessages.Count == 0;
        if (!Guilds.GuildInitialized)
            return;
        HideIndicators();
        OpenMessages();
        RefreshChallengeButton();
    }

    protected override void InitializeGuildHeaderOnSelected() => guildScreen!.SetGuildHeaderActive(true, false, false, true);

    protected override long TimeOfRow(int index) => (long)renderedMessages[index].time;

    protected override void OnLoggedIn()
    {
        spinnerGroup!.Visible = false;
        messageInput.MaximumNumberOfCharacters = Chat.MaximumMessageLength;
        OpenMessages();
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        Chat.NewMessage -= OnNewMessage;
        Chat.DraftRestored -= ShowDraft;
    }

    private static bool IsDivider(ChatMessage message) => message.type == (int)ChatMessageType.CustomMessage;

    private static ChatMessage OwnMessage(ChatMessageType type, ulong time, string text) =>
        new() { msg = text, senderId = GuildChatModel.BotUserId, time = time, type = (int)type };

    private static ChatMessage MessageOf(FriendlyBattleRequestInfo request)
    {
        var message = OwnMessage(ChatMessageType.FriendlyBattleMessage, (ulong)request.time, "");
        message.EncodeParameter(request);
        return message;
    }

    /// <summary>While there is no history, the existing rows are kept.</summary>
    private void UpdateMessagesForRendering()
    {
        renderedMessages = Chat.History is not { } history ? renderedMessages.FindAll(message => !IsDivider(message)) :
        [
            .. history.msgs.Where(message => GuildChatModel.ShouldDisplayMessage(message))
                .Concat((Guilds.BattleRequests ?? [])
                    .Where(request => request.status is ChallengeStatus.ChallengeCreated or ChallengeStatus.ChallengeAccepted)
                    .Select(MessageOf))
                .OrderBy(message => message.time),
        ];
    }

    private void CombineMessages()
    {
        renderedMessages = JoinMessages.Combine(renderedMessages);
        RefreshSign();
    }

    private void RefreshSign()
    {
        var room = messageList.Height - computersSign.Y - computersSign.Height;
        foreach (var message in renderedMessages)
            room -= messageList.GetPrimaryRendererSize(message) + messageList.Gap.y;
        computersSign.Visible = room > 0 && Guilds.IsAmongComputers;
        knowsComputers |= computersSign.Visible;
    }

    private void OpenMessages()
    {
        openedHistory = Chat.History;
        UpdateMessagesForRendering();
        var lastRead = Chat.GuildChatLastReadMessageTime;
        InsertDivider(renderedMessages, message => message.time <= lastRead,
            unread => OwnMessage(ChatMessageType.CustomMessage, lastRead, unread.ToStringLookup()));
        CombineMessages();
        Open(renderedMessages);
    }

    private void OnNewMessage(ChatMessage message)
    {
        renderedMessages = renderedMessages.FindAll(listed => !IsDivider(listed));
        renderedMessages.Insert(renderedMessages.FindLastIndex(listed => listed.time <= message.time) + 1, message);
        CombineMessages();
        Follow(renderedMessages, slack: 1);
    }

    private void OnBattleRequestUpdated()
    {
        // A new history raises this event before it is opened. Nothing in it may be marked as read by then.
        if (Chat.History != openedHistory)
            return;
        UpdateMessagesForRendering();
        CombineMessages();
        Follow(renderedMessages, slack: 1);
    }

    /// <summary>If the message cannot be sent, its text stays in the field.</summary>
    private void SendChatMessage()
    {
        if (string.IsNullOrWhiteSpace(messageInput.Text) || !Chat.SendMessage(messageInput.Text))
            return;
        ClearInput();
        myMessageWasSent = true;
        if (knowsComputers || !Guilds.IsAmongComputers)
            return;
        knowsComputers = true;
        Toaster.ToastLocalized("guild_chat_computers");
    }

    private void ClearInput()
    {
        messageInput.Text = "";
        messageInput.ToggleHintVisibility(!messageInput.InFocus);
    }

    /// <summary>The field loses the focus for a moment, because otherwise the typed text would replace the draft.</summary>
    private void ShowDraft()
    {
        var draft = Chat.Draft;
        var wasInFocus = messageInput.InFocus;
        messageInput.InFocus = false;
        messageInput.Text = draft;
        messageInput.ToggleHintVisibility(false);
        if (wasInFocus)
            messageInput.TakeFocus();
    }

    private void OnChallengeButtonClick()
    {
        if (Chat.IsChallengingGuild)
            Guilds.CancelClanFriendlyBattle();
        // The player's last challenge may be open already, although the chat does not show it yet.
        else if (GuildExits.EnsureNoOpenChallenge())
            GuildFriendlyBattlePopup.Show(() => myMessageWasSent = true);
    }

    private void RefreshChallengeButton()
    {
        var isWaiting = Chat.IsChallengingGuild;
        challengeButton.Background!.Sprite!.SpriteName = isWaiting ? "ui_guilds_challenge_btn_active" : "ui_guilds_challenge_btn";
        challengeButton.MainLabelAsLocalizedLabel!.KeyTemplate =
            isWaiting ? "guild_chat_challenge_cancel" : "guild_chat_challenge";
    }
}
