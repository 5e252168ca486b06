using System.Linq;

namespace Gloamcraft.Server;

/// <summary>
/// How often players may turn to others, who have to listen or to say no. In memory only: a restart forgives everybody.
/// Guarded by the world's lock.
/// </summary>
internal sealed class InteractionLimits : Feature
{
    /// <summary>Beyond so many, those of whom nothing is in use are forgotten.</summary>
    private const int Remembered = 1000;

    private readonly Dictionary<(RateLimit RateLimit, string Who), TokenBucket> allowances = [];

    /// <summary>Returns whether it is not too often, and counts it.</summary>
    public bool Take(RateLimit rate, Player player) => Take(rate, $"{player.Id}");

    /// <param name="who">Also somebody who is not logged in.</param>
    public bool Take(RateLimit rate, string who) => Of(rate, who).Take();

    /// <summary>Whether it would not be too often. Counts nothing.</summary>
    public bool Allows(RateLimit rate, string who) => Of(rate, who).Has();

    /// <summary>Who says no twice is left alone for a while.</summary>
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
        return allowances[(rate, who)] = new TokenBucket(rate * Server.Options.Haste, Server.Options.Time);
    }
}
