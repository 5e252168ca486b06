using System.Globalization;
using System.Threading;

namespace Gloamcraft.Framework;

/// <summary>
/// The base of all trackers. They send their events through it on the main thread. The server reads the type numbers.
/// </summary>
public abstract class VorhaleAnalyticsTrackerBase
{
    public const int ClickEventType = 1;
    public const int DragEventType = 2;
    public const int InfoEventType = 3;
    public const int TextEventType = 4;
    public const int SliderEventType = 5;
    public const int DropDownEventType = 6;
    public const int DropEventType = 7;
    public const int LoginEventType = 8;
    public const int SceneEventType = 9;
    public const int PaymentEventType = 10;
    public const int NavigationEventType = 11;
    public const int PopupEventType = 12;
    public const int ErrorEventType = 13;

    private static ITrackerImpl? trackerImpl;

    protected static EventParam AnalyticsUniqueId => CommonEventParams.Instance.AnalyticsUniqueId;

    protected static ReadOnlySpan<EventParam> AppStartParams => CommonEventParams.Instance.AppStartParams;

    private static ITrackerImpl Receiver => trackerImpl ?? throw new InvalidOperationException(
        "VorhaleAnalyticsTrackerBase.trackerImpl is not set. Initialize VorhaleAnalytics before trying to track an event.");

    /// <summary>Returns the previous receiver.</summary>
    public static ITrackerImpl? SetTrackerImpl(ITrackerImpl implementation) =>
        Interlocked.Exchange(ref trackerImpl, implementation);

    public static void Track(int eventId, int eventType, string key, string? value) =>
        Track(eventId, eventType, new EventParam(key, value));

    /// <summary>Sends an event. The parameters that every event has are put before the given ones.</summary>
    public static void Track(int eventId, int eventType, params ReadOnlySpan<EventParam> parameters)
    {
        var receiver = Receiver;
        var all = EventParam.FetchListFromPool();
        CommonEventParams.Instance.AddMandatoryParams(all);
        all.AddRange(parameters);
        receiver.Track(eventId, eventType, all);
        EventParam.ReleaseListToPool(all);
    }

    /// <summary>Sends an event that consists of one encoded message and has no parameters.</summary>
    public static void Track(int eventId, int eventType, byte[] payload) => Receiver.Track(eventId, eventType, payload);

    protected static EventParam Number(string key, long value) => new(key, value.ToString(CultureInfo.InvariantCulture));

    protected static EventParam Fraction(string key, double value, string format) =>
        new(key, value.ToString(format, CultureInfo.InvariantCulture));

    protected static EventParam Flag(string key, bool? value) => new(key, value?.ToString());

    protected static EventParam Name<T>(string key, T value)
        where T : struct, Enum => new(key, value.ToString());
}
