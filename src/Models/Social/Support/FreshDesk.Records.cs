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

    /// <param name="Incoming">True if the support staff wrote the message.</param>
    /// <param name="MessageId">Null for a message that has just been sent.</param>
    public sealed record Message(string Content, bool Incoming, long UserId, DateTime Time, string? MessageId = null);

    /// <summary>One support ticket as shown in the chat, including the messages of the previous ticket.</summary>
    public sealed class Conversation
    {
        public long Id { get; init; } = -1;
        public long PrevConversationId { get; init; }

        /// <summary>The descriptions of this ticket and the previous one. Each is the first message of its ticket.</summary>
        public List<Message> StartingMessages { get; init; } = [];

        public List<Message> Messages { get; set; } = [];
        public bool IsClosed { get; set; }
        public bool IsRated { get; set; }
        public bool MessagesFetched { get; set; }
        public bool IsEmpty => Messages.Count == 0 || Id < 0;
    }
}
