namespace Gloamcraft.Server;

/// <summary>
/// Limits how often players can send requests to other players, such as invitations and challenges. The counters are only in
/// memory, so a restart resets them. Guarded by the world's lock.
/// </summary>
[StoredAs("InteractionLimits")]
internal sealed class InteractionLimits : Feature
{
    private readonly SelfCleaningDictionary<(RateLimit RateLimit, string Who), TokenBucket> allowances =
        new(allowance => allowance.IsWhole);

    /// <summary>Counts a request. Returns false if there were too many.</summary>
    public bool Take(RateLimit rate, Player player) => Take(rate, $"{player.Id}");

    /// <param name="who">Identifies the sender, who may not be logged in.</param>
    public bool Take(RateLimit rate, string who) => Of(rate, who).Take();

    /// <summary>Counts something that has happened already, even if there were too many.</summary>
    public void Charge(RateLimit rate, string who) => Of(rate, who).Charge(1);

    /// <summary>Whether nothing was counted lately.</summary>
    public bool IsUnused(RateLimit rate, string who) => Of(rate, who).IsWhole;

    /// <summary>Whether a request would be allowed now, without counting it.</summary>
    public bool Allows(RateLimit rate, string who) => Of(rate, who).Has();

    /// <summary>Whether the sender may ask the player. After two refusals, this is forbidden for a while.</summary>
    public bool MayAsk(string asker, Player asked) => Of(Limits.Declined, $"{asker} {asked.Id}").Has();

    public void Decline(string asker, Player asked) => Of(Limits.Declined, $"{asker} {asked.Id}").Take();

    private TokenBucket Of(RateLimit rate, string who) => allowances.GetOrAdd((rate, who), Create);

    private TokenBucket Create((RateLimit RateLimit, string Who) key) =>
        new(key.RateLimit.For(Server.Options.PlayersOfAddress) * Server.Options.RateLimitFactor, Server.Options.Time);
}
