/*
 * Feeds the analytics probes with made-up frames, battery levels, connections and downloads, and
 * compares the events that they send as text. The class registers itself as the tracker and turns
 * each event into one line: its number, then key=value pairs. Time mostly advances by steps of the
 * stage, so half an hour of battery use takes no real waiting. Tracker and culture are replaced in
 * the constructor and restored in Dispose.
 */
using System.Globalization;
using System.Linq;

namespace Gloamcraft.Client.Tests;

/// <summary>Tests the measured values and their format, with a culture that writes fractions with a comma.</summary>
public sealed class ProbeTests : IDisposable, ITrackerImpl
{
    private readonly Stage stage = new();
    private readonly CultureInfo culture = CultureInfo.CurrentCulture;
    private readonly ITrackerImpl? usual;
    private readonly List<string> sent = [];

    public ProbeTests()
    {
        // The invariant culture is read-only, so a clone is changed. A probe that formats with the
        // current culture would then write "0,25" where the tests expect "0.25".
        var commas = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        commas.NumberFormat.NumberDecimalSeparator = ",";
        CultureInfo.CurrentCulture = commas;
        Navigation.Instance.CurrentScene = null;
        usual = VorhaleAnalyticsTrackerBase.SetTrackerImpl(this);
    }

    public void Dispose()
    {
        VorhaleAnalyticsTrackerBase.SetTrackerImpl(usual!);
        CultureInfo.CurrentCulture = culture;
        stage.Dispose();
    }

    /// <summary>
    /// Empty values are left out, so the expected lines need not mention them.
    /// </summary>
    void ITrackerImpl.Track(int eventId, int eventType, List<EventParam> parameters) => sent.Add(string.Join(' ', parameters
        .Where(pair => pair.Value is { Length: > 0 }).Select(pair => $"{pair.Key}={pair.Value}").Prepend($"{eventId}")));

    void ITrackerImpl.Track(int eventId, int eventType, byte[]? payload) => Assert.Fail("No probe sends a payload.");

    /// <summary>
    /// The bin depends on the duration alone, the dropped frames also on the target. 0.030 s is 1.8
    /// frames at a target of 60, which counts as one dropped, but only 0.9 frames at 30, which
    /// counts as none. A target of -1 gives the same result as 60.
    /// </summary>
    [Theory]
    [InlineData(60, 0.016, 0, 0)]
    [InlineData(60, 0.017, 0, 0)]
    [InlineData(60, 0.030, 2, 1)]
    [InlineData(30, 0.030, 2, 0)]
    [InlineData(60, 0.050, 4, 2)]
    [InlineData(-1, 0.050, 4, 2)]
    [InlineData(60, 0.200, 5, 11)]
    public void Frames_are_counted_by_duration(int target, double seconds, int bin, int dropped)
    {
        var frames = new FrameCounter { TargetFrameRate = target };
        // The first call only sets the starting time, so the two calls make one measured frame.
        frames.OnEndOfFrame(10);
        frames.OnEndOfFrame(10 + seconds);
        // IndexOf finds the bin that holds exactly one frame, and gives -1 if there is none.
        Assert.Equal((bin, dropped), (frames.Bins.Select(each => each.Count).ToList().IndexOf(1), frames.DroppedFrameCount));
    }

    [Fact]
    public void Frames_are_reported_every_twenty_seconds()
    {
        PerformanceTracker.Initialize();
        // 1010 frames of 0.04 s are 40.4 s, enough for two reports of about 500 frames each. Each
        // frame lasts 40 ms, which belongs to the bin from 35.00 to 43.74 and means 25.0 frames a
        // second.
        stage.Step(0.04, frames: 1010);
        Assert.Equal(2, sent.Count);
        Assert.Contains("targetFrameRate=-1 frameRate=25.0", sent[1]);
        Assert.Matches(
            @"framerateBins=\[\{ 0.00, 17.49, 0 }, \{ 17.49, 26.25, 0 }, \{ 26.25, 35.00, 0 }, \{ 35.00, 43.74, 50\d }, ",
            sent[1]);
        Assert.DoesNotContain("battle", sent[1]);
    }

    /// <summary>
    /// A fall from 0.75 to 0.5 within 1800 s is 0.25 in half an hour, so 0.50 per hour. The other
    /// rows expect no event: a time that does not exceed leastSeconds, a status of 1 at the first
    /// check only, an unchanged level, and a negative level.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 2, 1800, "6103 scene=Menu delta=0.25 time=1800.000 deltaPerHour=0.50")]
    [InlineData(0.5f, 2, 30, null)]
    [InlineData(0.5f, 1, 1800, null)]
    [InlineData(0.75f, 2, 1800, null)]
    [InlineData(-1f, 2, 1800, null)]
    public void Battery_drain_is_reported_only_if_the_battery_was_never_charging(
        float level, int status, double seconds, string? report)
    {
        var device = new Battery { Level = 0.75f, Status = status };
        var probe = new BatteryProbe(device);
        probe.CheckStatus();
        stage.Step(seconds);
        device.Level = level;
        device.Status = 2;
        probe.CheckStatus();
        probe.Report("Menu", null, leastSeconds: 30);
        // The text is cut before the model, as what follows depends on the device. If no event was
        // sent, Find gives null, which is what most rows expect.
        Assert.Equal(report, sent.Find(line => line.StartsWith("6103"))?.Split(" model")[0]);
    }

    [Fact]
    public void Failed_connection_is_reported_once_also_after_its_session_was_removed()
    {
        Session.ClearSessionFactory();
        var probe = new ConnectionErrorProbe();
        var session = Session.Instance[1001];
        probe.Report("Root");
        // The peer is opened only to get a free port. Once it is disposed, nobody listens there
        // and the connection fails.
        var gone = new ScriptedPeer();
        var port = gone.Port;
        gone.Dispose();
        session.Connect("127.0.0.1", port, new SessionSettings(), new SerializationStrategyZL(), true);
        stage.Until(() => session.Communicator.ConnectionFailureCount > 0);
        // The failure happened after the report for "Root" and its session is removed before the
        // next one. "Login" must still report it, and "MainMenu" must not repeat it.
        Session.ClearSessionFactory();

        probe.Report("Login");
        probe.Report("MainMenu");
        Assert.Equal(["6206 scene=Login sessionId=1001 connectFailed=1 connectTimeout=0 dnsFailed=0 sendFailed=0"], sent);
    }

    [Fact]
    public void Latency_of_a_battle_is_reported_by_bucket_and_in_total()
    {
        var stats = new ConnectionStats();
        for (var i = 0; i < 4; i++)
            stats.OnPacketSent();
        foreach (var latency in new[] { 10, 15, 150 })
            stats.OnPacketReceived(latency);
        // 10 and 15 belong to the bucket up to 30, and 150 to the one up to 200. The limit 0.00
        // marks the total: 175 / 3 = 58.33. The deviation divides by the count, not by the count
        // less one. Three answers to four packets make 0.250 dropped.
        AnalyticsZlTracker.BattleConnectionStats("b", stats);
        Assert.Equal(
        [
            "6201 battleId=b aggrLimit=30.00 min=10.00 max=15.00 avg=12.50 stddev=2.50 count=2",
            "6201 battleId=b aggrLimit=200.00 min=150.00 max=150.00 avg=150.00 stddev=0.00 count=1",
            "6201 battleId=b aggrLimit=0.00 min=10.00 max=150.00 avg=58.33 stddev=64.85 count=3",
            "6202 battleId=b droppedPackages=0.250 count=4",
            "6207 battleId=b connectionLostCnt=0.000",
        ], sent.Select(line => line.Split(" internetReachability")[0]));
    }

    /// <summary>
    /// Each piece between the bars must occur in the event at the same position, and an empty text
    /// means no event. After a failure, only the start is reported. The size of 30 corresponds to
    /// three resources of 10 bytes each.
    /// </summary>
    [Theory]
    [InlineData("FromDeviceStorage", "")]
    [InlineData("Failed", "6204 status=started")]
    [InlineData("Patched", "status=started|status=finished|downloaded=0 patched=2 unchanged=0 size=30|totalSize=30.000")]
    public void Downloads_are_reported_only_if_something_was_downloaded(string status, string reports)
    {
        var outcome = Enum.Parse<FetchStatus>(status);
        var fetcher = new BatchFetcher(
            [new Resource(FetchStatus.FromDeviceStorage), new Resource(outcome), new Resource(outcome)]);
        using var tracker = new DownloadTracker(fetcher);
        stage.Step();
        fetcher.Fetch();
        stage.Step(frames: 3);
        var expected = reports.Split('|', StringSplitOptions.RemoveEmptyEntries);
        // Zip stops at the shorter list, so without this check missing or surplus events would go
        // unnoticed.
        Assert.Equal(expected.Length, sent.Count);
        Assert.All(expected.Zip(sent), pair => Assert.Contains(pair.First, pair.Second));
    }

    private sealed class Battery : DeviceInfo
    {
        public float Level { get; set; }
        public int Status { get; set; }

        public override float GetBatteryLevel() => Level;
        public override int GetBatteryStatus() => Status;
    }

    private sealed record Resource(FetchStatus Status) : IFetchableResource
    {
        public string Name => "";
        public bool IsCached => false;
        public long DownloadedBytes => 10;
        public float Progress => 0;

        /// <summary>
        /// The callback is called at once, and every status except Failed counts as success.
        /// </summary>
        public void Fetch(Action<IFetchableResource> onSuccess, Action<IFetchableResource> onError) =>
            (Status == FetchStatus.Failed ? onError : onSuccess)(this);
    }
}
