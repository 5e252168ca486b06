using System.Linq;
using System.Text.Json.Serialization;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>The news and the inbox. The whole feed is pushed at login, and again when its items change.</summary>
[StoredAs("MailFeed")]
internal sealed class MailFeed : Feature, IListener<LanguageChosen>
{
    /// <summary>Other features update themselves first, because they add items to the feed.</summary>
    public override int Order => 100;

    /// <summary>Returns the player's items without the player's replies. The items are shared, so don't change them.</summary>
    public static List<Mail> ItemsOf(Player player)
    {
        var posts = player.Transaction.Mechanics.GetSettings<NewsSettings>(nameof(NewsSettings))?.Posts ?? [];
        var gathered =
            new MailGathered(player, [.. posts.Where(post => post.FromLevel <= player.Info.level).Select(post => post.Mail)]);
        player.Transaction.Raise(gathered);
        return gathered.Items;
    }

    public static Reply ReplyTo(Player player, int id)
    {
        var replies = player.Record<Inbox>().Replies;
        return replies.GetValueOrDefault(id) ?? (replies[id] = new Reply());
    }

    public override void Login(Player player, WizardLoginResponse answer) => Push(player, ItemsOf(player));

    public override long CatchUp(Player player)
    {
        var items = ItemsOf(player);
        var inbox = player.Record<Inbox>();
        if (player.CanReceivePushes && (inbox.LacksReply || !items.Select(item => item.id).SequenceEqual(inbox.Sent)))
            Push(player, items);
        // Time changes the items only at the start of a day, when an event begins.
        return UnixTime.StartOfNextDay(player.Now);
    }

    public void Handle(LanguageChosen chosen) => Push(chosen.Player, ItemsOf(chosen.Player));

    /// <summary>
    /// Call this after a reply. If the last feed is still on its way, it lacks the reply, and the client would show the item as
    /// unread again. The next update of the player then pushes a new feed.
    /// </summary>
    public static void NoteReply(Player player) =>
        player.Record<Inbox>().LacksReply |= player.IsPushPending(HandlerCode.MAILS_BROADCAST);

    private void Push(Player player, List<Mail> items)
    {
        var inbox = player.Record<Inbox>();
        var feed = JsonText.Copy(items);
        var wording = new ServerTexts(player);
        inbox.Sent = feed.ConvertAll(item => item.id);
        inbox.LacksReply = false;
        // Each event has its own item, which never returns. Answers to questions are kept.
        foreach (var (id, reply) in inbox.Replies)
        {
            if (!inbox.Sent.Contains(id) && reply is { Score: null, Answer: null })
                inbox.Replies.Remove(id);
        }
        foreach (var item in feed)
        {
            var reply = inbox.Replies.GetValueOrDefault(item.id) ?? new Reply();
            item.status = reply.Status;
            item.score = reply.Score;
            item.openEndedAnswer = reply.Answer;
            item.imagePath = Server.Features.Get<ContentFiles>().AddressOf(item.imagePath);
            wording.Translate(item);
        }
        player.Push(HandlerCode.MAILS_BROADCAST, new StringMessage { message = JsonText.Write(feed) });
    }

    /// <summary>The player's actions on one item.</summary>
    public sealed class Reply
    {
        [JsonPropertyName("Status")] public string Status = Mail.StatusNew;
        [JsonPropertyName("Score")] public string? Score;
        [JsonPropertyName("Answer")] public string? Answer;
    }

    [StoredAs("MailFeed.Box")]
    private sealed class Inbox
    {
        [JsonPropertyName("Sent")] public List<int> Sent = [];

        /// <summary>Whether the player has replied to an item while the last feed was on its way.</summary>
        [JsonPropertyName("LacksReply")] public bool LacksReply;

        [JsonPropertyName("Replies")] public Dictionary<int, Reply> Replies = [];
    }
}
