using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The line above the unread messages. The text of its message is their number.</summary>
public sealed class GuildChatMessageRendererCustom : NRenderer
{
    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data is ChatMessage message)
            MainLabelAsLocalizedLabel!.SetLocalizationSettings("guild_chat_unread_messages_info", message.msg ?? "");
    }
}
