using System.Linq;

namespace Gloamcraft.Server;

/// <summary>
/// Limits how often players can send requests to other players, such as invitations and challenges. The counters are only in
/// memory, so a restart resets them. Guarded by the world's lock.
/// </summary>
[StoredAs("InteractionLimits")]
internal sealed class InteractionLimits : Feature
{
    /// <summary>Above this number, entries whose limit has fully recovered are removed.</summary>
    private const int Remembered = 1000;

    private readonly Dictionary<(RateLimit RateLimit, string Who), TokenBucket> allowances = [];

    /// <summary>Counts a request. Returns false if there were too many.</summary>
    public bool Take(RateLimit rate, Player player) => Take(rate, $"{player.Id}");

    /// <param name="who">Identifies the sender, who may not be logged in.</param>
    public bool Take(RateLimit rate, string who) => Of(rate, who).Take();

    /// <summary>Whether a request would be allowed now, without counting it.</summary>
    public bool Allows(RateLimit rate, string who) => Of(rate, who).Has();

    /// <summary>Whether the sender may ask the player. After two refusals, this is forbidden for a while.</summary>
    public bool MayAsk(string asker, Player asked) => Of(Limits.Declined, $"{asker} {asked.Id}").Has();

    public void Decline(string asker, Player asked) => Of(Limits.Declined, $"{asker} {asked.Id}").Take();

    private TokenBucket Of(RateLimit rate, string who)
    {
        if (allowances.TryGetValue((rate, who), out var known))
            return known;
        if (allowances.Count >= Remembered)
        {
            foreach (var (unused, _) in allowances.Where(entry => entry.Value.IsWhole).ToList())
                allowances.Remove(unused);
        }
        var crowd = rate.IsOfAddress ? Math.Max(1, (double)Server.Options.PlayersOfAddress / Limits.UsualPlayersOfAddress) : 1;
        return allowances[(rate, who)] = new TokenBucket(rate * crowd * Server.Options.Haste, Server.Options.Time);
    }
}
