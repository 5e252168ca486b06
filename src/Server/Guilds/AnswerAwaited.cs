namespace Gloamcraft.Server;

/// <summary>Somebody has applied, invited or challenged, and waits for what others say.</summary>
internal sealed record AnswerAwaited(Transaction Transaction);
