namespace Gloamcraft.Client;

/// <summary>A tile's item. The last one stands in the middle when it would be alone in its row.</summary>
public sealed record NewsData(MailWrapper News, bool IsCentered);
