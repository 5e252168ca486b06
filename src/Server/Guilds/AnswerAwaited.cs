namespace Gloamcraft.Server;

/// <summary>
/// Raised after a player has applied to a guild, invited somebody or challenged the guild, and waits for an answer.
/// </summary>
internal sealed record AnswerAwaited(Transaction Transaction);
