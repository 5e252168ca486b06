using System.Linq;
using System.Text.Json.Serialization;

namespace Gloamcraft.Server;

/// <summary>All features of one server, in the order in which they are called.</summary>
internal sealed class Features
{
    public Features(GameServer server, IEnumerable<Feature> further)
    {
        All = [.. FeatureDiscovery.OneOfEach<Feature>().Concat(further).OrderBy(feature => feature.Order)
            .ThenBy(feature => StoredRecord.NameOf(feature.GetType()), StringComparer.Ordinal)];
        foreach (var feature in All)
            feature.Server = server;
    }

    public IReadOnlyList<Feature> All { get; }

    public T Get<T>() where T : Feature => All.OfType<T>().First();

    /// <summary>Updates the tables of a new or older database.</summary>
    public void Migrate(Database database)
    {
        foreach (var feature in All)
            database.Migrate(StoredRecord.NameOf(feature.GetType()), feature.Migrations);
    }

    /// <summary>Calls <see cref="Feature.Initialize"/> of all features that the player has not had yet.</summary>
    public void Initialize(Player player)
    {
        var done = player.Record<InitializedFeatures>().Features;
        foreach (var feature in All)
        {
            if (Overrides(feature, nameof(Feature.Initialize)) && done.Add(StoredRecord.NameOf(feature.GetType())))
                feature.Initialize(player);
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

    [StoredAs("Features.Welcomed")]
    private sealed class InitializedFeatures
    {
        [JsonPropertyName("By")] public SortedSet<string> Features = new(StringComparer.Ordinal);
    }
}
