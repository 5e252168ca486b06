using System.Linq;

namespace Gloamcraft.Server;

/// <summary>All features of one server, in the order in which they are called.</summary>
internal sealed class Features
{
    public Features(GameServer server, IEnumerable<Feature> further)
    {
        All = [.. FeatureDiscovery.OneOfEach<Feature>().Concat(further).OrderBy(feature => feature.Order)
            .ThenBy(NameOf, StringComparer.Ordinal)];
        foreach (var feature in All)
            feature.Server = server;
    }

    public IReadOnlyList<Feature> All { get; }

    public T Get<T>() where T : Feature => All.OfType<T>().First();

    /// <summary>Updates the tables of a new or older database.</summary>
    public void Migrate(Database database)
    {
        foreach (var feature in All)
            database.Migrate(NameOf(feature), feature.Migrations);
    }

    /// <summary>Calls <see cref="Feature.Welcome"/> of all features that the player has not had yet.</summary>
    public void Welcome(Player player)
    {
        var done = player.Record<Welcomed>().By;
        foreach (var feature in All)
        {
            if (Overrides(feature, nameof(Feature.Welcome)) && done.Add(NameOf(feature)))
                feature.Welcome(player);
        }
    }

    /// <summary>Does what has become due for a player. Returns the time at which something will be due again.</summary>
    public long CatchUp(Player player)
    {
        var next = long.MaxValue;
        foreach (var feature in All)
            next = Math.Min(next, feature.CatchUp(player));
        return next;
    }

    public static bool Overrides(Feature feature, string hook) =>
        feature.GetType().GetMethod(hook)!.DeclaringType != typeof(Feature);

    private static string NameOf(Feature feature) => feature.GetType().Name;

    private sealed class Welcomed
    {
        public SortedSet<string> By { get; } = new(StringComparer.Ordinal);
    }
}
