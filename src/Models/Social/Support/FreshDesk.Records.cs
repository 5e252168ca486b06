namespace Gloamcraft.Models;

public sealed partial class FreshDesk
{
    public enum Priority
    {
        Low = 1,
        Medium = 2,
        High = 3,
        Urgent = 4,
    }

    public enum Status
    {
        Open = 2,
        Pending = 3,
        Resolved = 4,
        Closed = 5,
    }

    public enum Rating
    {
        ExtremelyUnhappy = -103,
        VeryUnhappy = -102,
        Unhappy = -101,
        Neutral = 100,
        Happy = 101,
        VeryHappy = 102,
        ExtremelyHappy = 103,
    }

    /// <param name="Incoming">Written by the staff.</param>
    /// <param name="MessageId">None for one that has just been sent.</param>
    public sealed record Message(string Content, bool Incoming, long UserId, DateTime Time, string? MessageId = null);

    /// <summary>One ticket as the chat shows it, with the entries of the ticket before it.</summary>
    public sealed class Conversation
    {
        public long Id { get; init; } = -1;
        public long PrevConversationId { get; init; }

        /// <summary>The ticket's description.</summary>
        public Message? StartingMessage { get; init; }

        public List<Message> Messages { get; set; } = [];
        public bool IsClosed { get; set; }
        public bool IsRated { get; set; }
        public bool MessagesFetched { get; set; }
        public bool IsEmpty => Messages.Count == 0 || Id < 0;
    }
}
