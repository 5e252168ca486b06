using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>A player's feed is being put together: features may add items, under ids that no other item ever has.</summary>
internal sealed record MailGathered(Player Player, List<Mail> Items);
