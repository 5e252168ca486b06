using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>The news and the inbox. The whole feed is pushed at login, and again when its items change.</summary>
internal sealed class MailFeed : Feature, IListener<LanguageChosen>
{
    /// <summary>How long a pushed feed may take to arrive, including a reconnect, in milliseconds.</summary>
    private const long LongestWay = 30 * UnixTime.Second;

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
        var replies = player.Record<Box>().Replies;
        return replies.GetValueOrDefault(id) ?? (replies[id] = new Reply());
    }

    public override void Login(Player player, WizardLoginResponse answer) => Push(player, ItemsOf(player));

    public override long CatchUp(Player player)
    {
        var items = ItemsOf(player);
        if (player.CanHear && !items.Select(item => item.id).SequenceEqual(player.Record<Box>().Sent))
            Push(player, items);
        // Time changes the items only at the start of a day, when an event begins.
        return UnixTime.StartOfNextDay(player.Now);
    }

    public void Hear(LanguageChosen chosen) => Push(chosen.Player, ItemsOf(chosen.Player));

    /// <summary>
    /// Pushes the feed again after a reply, if the last one may still be on its way. That one lacks the reply, so the client
    /// would show the question again.
    /// </summary>
    public void Confirm(Player player)
    {
        if (Server.Now < player.Record<Box>().SentAt + LongestWay)
            Push(player, ItemsOf(player));
    }

    private void Push(Player player, List<Mail> items)
    {
        var (box, feed, wording) = (player.Record<Box>(), JsonText.Copy(items), new ServerTexts(player));
        (box.Sent, box.SentAt) = (feed.ConvertAll(item => item.id), Server.Now);
        foreach (var item in feed)
        {
            var reply = box.Replies.GetValueOrDefault(item.id) ?? new Reply();
            (item.status, item.score, item.openEndedAnswer) = (reply.Status, reply.Score, reply.Answer);
            item.imagePath = Server.Features.Get<ContentFiles>().AddressOf(item.imagePath);
            wording.Translate(item);
        }
        player.Push(HandlerCode.MAILS_BROADCAST, new StringMessage { message = JsonText.Write(feed) });
    }

    /// <summary>The player's actions on one item.</summary>
    public sealed class Reply
    {
        public string Status = Mail.StatusNew;
        public string? Score;
        public string? Answer;
    }

    private sealed class Box
    {
        public List<int> Sent = [];
        public long SentAt;
        public Dictionary<int, Reply> Replies = [];
    }
}
