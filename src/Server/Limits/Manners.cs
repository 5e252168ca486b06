using System.Linq;

namespace Gloamcraft.Server;

/// <summary>
/// How often players may turn to others, who have to listen or to say no. In memory only: a restart forgives everybody.
/// Guarded by the world's lock.
/// </summary>
internal sealed class Manners : Feature
{
    /// <summary>Beyond so many, those of whom nothing is in use are forgotten.</summary>
    private const int Remembered = 1000;

    private readonly Dictionary<(Rate Rate, string Who), Allowance> allowances = [];

    /// <summary>Returns whether it is not too often, and counts it.</summary>
    public bool Take(Rate rate, Player player) => Take(rate, $"{player.Id}");

    /// <param name="who">Also somebody who is not logged in.</param>
    public bool Take(Rate rate, string who) => Of(rate, who).Take();

    /// <summary>Who says no twice is left alone for a while.</summary>
    public bool MayAsk(string asker, Player asked) => Of(Limits.Declined, $"{asker} {asked.Id}").Has();

    public void Decline(string asker, Player asked) => Of(Limits.Declined, $"{asker} {asked.Id}").Take();

    private Allowance Of(Rate rate, string who)
    {
        if (allowances.TryGetValue((rate, who), out var known))
            return known;
        if (allowances.Count >= Remembered)
        {
            foreach (var (unused, _) in allowances.Where(entry => entry.Value.IsWhole).ToList())
                allowances.Remove(unused);
        }
        return allowances[(rate, who)] = new Allowance(rate * Server.Options.Haste, Server.Options.Time);
    }
}
