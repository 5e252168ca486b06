using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

public sealed class CatchUpTests : IDisposable
{
    private readonly Minutes minutes = new();
    private readonly TestWorld world;

    public CatchUpTests() => world = new(options => options with { MakesVeterans = true, FurtherFeatures = [minutes] });

    public void Dispose() => world.Dispose();

    /// <summary>Has something to do for each player once a minute.</summary>
    [StoredAs("Minutes")]
    private sealed class Minutes : Feature
    {
        public int Visits { get; set; }

        public override long CatchUp(Player player)
        {
            Visits++;
            return player.Now + UnixTime.Minute;
        }
    }

    [Fact]
    public void Online_players_are_loaded_only_when_something_is_due_or_they_have_changed()
    {
        var ann = world.Join("ann");
        world.Pass(TimeSpan.FromSeconds(1));
        Assert.Equal((0, 1, 1), (VisitsIn(59), VisitsIn(1), VisitsIn(60)));
        ann.Change(player => player.PayGold(1));
        Assert.Equal((1, 0), (VisitsIn(1), VisitsIn(10)));
        world.Time.Advance(TimeSpan.FromDays(-1));
        Assert.Equal(1, VisitsIn(1));
    }

    [Fact]
    public void Features_change_an_idle_player_only_at_the_time_that_they_have_announced()
    {
        var features = world.Server.Features.All
            .Where(feature => feature != minutes && Features.Overrides(feature, nameof(Feature.CatchUp))).ToList();
        var due = new Dictionary<Feature, long>();
        var late = new HashSet<Feature>();
        var ann = world.GuildOf("ann")[0];
        // Without this lock, the server would catch up by itself.
        lock (world.Server.Database.Gate)
        {
            ann.Change(player =>
            {
                VipMembership.Prolong(player, new VipOfferInfo { durationDays = 3 });
                var affairs = GuildAffairs.Of(player);
                affairs.DonationDay = UnixTime.StartOfDay(player.Now);
                affairs.DonationPoints = 5;
            });
            for (var hour = 0; hour < 9 * 24; hour++)
            {
                foreach (var feature in features)
                {
                    var (row, next) = Change(ann, feature);
                    if (row.HasChanged && due.TryGetValue(feature, out var named))
                    {
                        Assert.True(world.Now >= named, $"{feature.GetType().Name} was overdue at {world.Time.GetUtcNow():f}.");
                        late.Add(feature);
                    }
                    due[feature] = next;
                }
                world.Time.Advance(TimeSpan.FromHours(1));
            }
        }
        Assert.Equal(features, features.Where(late.Contains));
    }

    private static (PlayerRow Row, long Next) Change(TestPlayer who, Feature feature)
    {
        (PlayerRow, long) result = default;
        who.Change(player => result = (player.Row, feature.CatchUp(player)));
        return result;
    }

    private int VisitsIn(int seconds)
    {
        minutes.Visits = 0;
        for (var second = 0; second < seconds; second++)
            world.Pass(TimeSpan.FromSeconds(1));
        return minutes.Visits;
    }
}
