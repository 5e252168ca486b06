/*
 * Tests how LiveTuning compares the quality settings in force with the values of a remote service.
 * The test class plays both the service and the tracker: it copies the defaults it is given, lets
 * the current test change them through a delegate, hands them back, and records the events that
 * follow. Services, tracker and quality settings are static, so the constructor replaces them and
 * Dispose puts usual ones back.
 */
using System.Linq;

namespace Gloamcraft.Client.Tests;

public sealed class LiveTuningTests : IDisposable, ITrackerImpl, IRemoteTuning
{
    private readonly Stage stage = new();
    private readonly IRemoteTuning usualService = Services.RemoteTuning;
    private readonly ITrackerImpl? usualTracker;
    private readonly List<(int Id, Dictionary<string, string?> Pairs)> sent = [];
    private Dictionary<string, object> answer = [];
    /// <summary>
    /// Unless a test replaces this, the service returns the defaults unchanged.
    /// </summary>
    private Action<Dictionary<string, object>> tune = _ => { };

    public LiveTuningTests()
    {
        usualTracker = VorhaleAnalyticsTrackerBase.SetTrackerImpl(this);
        Services.RemoteTuning = this;
        // The object is discarded because creating it is enough to make it QualitySetup.Instance,
        // which the first test reads back.
        _ = new QualitySetup
        {
            BoxCorrection = false,
            MSAA = 0,
            ObjectDetailReduction = 1,
            MaxLights = 0,
            BattleTargetFps = 30,
            MainMenuTargetFps = 60,
        };
    }

    public void Dispose()
    {
        _ = new QualitySetup();
        Services.RemoteTuning = usualService;
        VorhaleAnalyticsTrackerBase.SetTrackerImpl(usualTracker!);
        stage.Dispose();
    }

    [Fact]
    public void Live_tuning_reports_a_different_quality_without_applying_it()
    {
        var inForce = QualitySetup.Instance;
        tune = values => values["MSAA"] = 4;
        LiveTuning.FetchLiveTuneSettings();
        var (id, pairs) = Assert.Single(sent);
        Assert.Equal(6105, id);
        Assert.Contains("\"MSAA\":0,", pairs["DynSettings"]);
        // Replacing one value in the text must give the other text exactly, so both need the same
        // order and format of fields.
        Assert.Equal(pairs["DynSettings"]!.Replace("\"MSAA\":0", "\"MSAA\":4"), pairs["LiveTune"]);
        Assert.Same(inForce, QualitySetup.Instance);
        Assert.Equal(0, inForce.MSAA);
    }

    [Fact]
    public void Missing_and_invalid_values_count_as_defaults()
    {
        // Remove returns true here if the key existed. So one statement makes "Shadows" missing
        // and gives "MSAA" a bool instead of a number.
        tune = values => values["MSAA"] = values.Remove("Shadows");
        LiveTuning.FetchLiveTuneSettings();
        Assert.Empty(sent);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Failing_service_does_not_prevent_the_start()
    {
        // The exception is thrown inside Fetch, before the callback is called, so LiveTuning has
        // to catch it and log it.
        tune = _ => throw new TimeoutException();
        LiveTuning.FetchLiveTuneSettings();
        Assert.Contains("Failed to fetch live tune settings System.TimeoutException", Assert.Single(stage.Errors));
    }

    void IRemoteTuning.Initialize(string version, bool stores, IReadOnlyDictionary<string, object> defaults, TuningEndpoint at) =>
        answer = new(defaults);

    /// <summary>
    /// The callback runs before Fetch returns, so the tests can look at the results without
    /// waiting.
    /// </summary>
    void IRemoteTuning.Fetch(Action<IReadOnlyDictionary<string, object>, int> onFetched)
    {
        tune(answer);
        onFetched(answer, 1);
    }

    /// <summary>
    /// Parameters without a key are dropped. A key that occurs twice makes ToDictionary throw.
    /// </summary>
    void ITrackerImpl.Track(int eventId, int eventType, List<EventParam> parameters) => sent.Add(
        (eventId, parameters.Where(pair => pair.Key != null).ToDictionary(pair => pair.Key!, string? (pair) => pair.Value)));

    void ITrackerImpl.Track(int eventId, int eventType, byte[]? payload) => Assert.Fail("No payload belongs to the tuning.");
}
