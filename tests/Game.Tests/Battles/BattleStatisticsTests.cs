using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Protocol;
using static Gloamcraft.Game.Tests.BattlePlay;

namespace Gloamcraft.Game.Tests;

public sealed class BattleStatisticsTests
{
    [Fact]
    public void Practice_battle_reports_players_casts_and_total_damage() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        var sent = new Recorder();
        VorhaleAnalyticsTrackerBase.SetTrackerImpl(sent);
        // Leave statistics of an earlier match.
        UdpSession.Instance.Connect("127.0.0.1", play.Server.DatagramPort);
        play.Until(() => UdpSession.Instance.ConnStats?.PacketsSent > 0, "a ping");
        UdpSession.Instance.Disconnect();

        play.Practice().Fight(60);
        var battle = Master.Simulator!;
        Assert.Empty(sent.Payloads<DamageDealtEvent>(8003));
        play.Win();

        Assert.Equal(["False", "True"], sent.Values(7001, "playerIsBot"));
        Assert.Equal(
            battle.LeftPlayer!.Deck.CardList.Count + battle.RightPlayer!.Deck.CardList.Count, sent.Values(7002, "spell").Count);
        Assert.Equal(["true"], sent.Values(7003, "won"));
        Assert.DoesNotContain(sent.Events, sent => sent.Id is 6000 or 6201 or 6202 or 6207);
        Assert.Contains(UserModel.Instance.UserId.ToString(), sent.Values(8007, "ownerId"));
        Assert.Equal(battle.UserPlayer!.Data.UserInfo!.UserId, Assert.Single(sent.Payloads<DamageDealtEvent>(8010)).owner_id);
        Assert.Contains(
            sent.Payloads<UnitSpawnedEvent>(8001), unit => unit.spell_type != 0 && unit.battle_id == battle.BattleData.Id);
        // Each hit on a wizard is reported at once, and again as part of a sum.
        var sums = sent.Payloads<DamageDealtEvent>(8003);
        Assert.NotEmpty(sums);
        foreach (var hits in sent.Payloads<DamageDealtEvent>(8009).GroupBy(hit => hit.unit_id))
            Assert.Contains(sums, sum => sum.unit_id == hits.Key && Math.Abs(sum.damage - hits.Sum(hit => hit.damage)) < 0.5);
    });

    [Fact]
    public void Replay_reports_only_that_it_was_watched() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        var sent = new Recorder();
        VorhaleAnalyticsTrackerBase.SetTrackerImpl(sent);

        BattleModel.Instance.StartMatchReplay(TestValidator.Surrender(atTick: 100));
        play.BattleEnded();

        Assert.Equal([7015, 7016], sent.Events.Select(sent => sent.Id).Where(id => id is 6000 or >= 7001 and <= 8014));
    });

    private sealed class Recorder : ITrackerImpl
    {
        private readonly Serializer codec = new();

        public List<(int Id, EventParam[] Pairs, byte[]? Payload)> Events { get; } = [];

        public void Track(int eventId, int eventType, List<EventParam> parameters) =>
            Events.Add((eventId, [.. parameters], null));

        public void Track(int eventId, int eventType, byte[]? payload) => Events.Add((eventId, [], payload));

        public List<string?> Values(int id, string key) =>
            [.. Events.Where(sent => sent.Id == id).Select(sent => sent.Pairs.Single(pair => pair.Key == key).Value)];

        public List<T> Payloads<T>(int id)
            where T : class =>
            [.. Events.Where(sent => sent.Id == id).Select(sent => codec.Deserialize<T>(sent.Payload))];
    }
}
