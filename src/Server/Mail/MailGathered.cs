using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Raised when a player's feed is created. Features can add items. Their ids must never have been used for other items.
/// </summary>
internal sealed record MailGathered(Player Player, List<Mail> Items);
