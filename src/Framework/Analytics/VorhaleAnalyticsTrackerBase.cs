namespace Gloamcraft.Framework;

public interface ITrackerImpl
{
    void Track(int eventId, int eventType, List<EventParam>? parameters);
    void Track(int eventId, int eventType, byte[] payload);
}

/// <summary>The entry point through which every tracker sends its events. The server reads the type numbers.</summary>
public abstract partial class VorhaleAnalyticsTrackerBase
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

    public static void SetTrackerImpl(ITrackerImpl? implementation) => trackerImpl = implementation;

    [Shell] public static void Track(int eventId, int eventType) => trackerImpl?.Track(eventId, eventType, (List<EventParam>?)null);

    [Shell]
    public static void Track(int eventId, int eventType, string key, string? value) =>
        Track(eventId, eventType, new EventParam(key, value));

    [Shell]
    public static void Track(int eventId, int eventType, string key1, string? value1, string key2, string? value2) =>
        trackerImpl?.Track(eventId, eventType, new List<EventParam> { new(key1, value1), new(key2, value2) });

    [Shell]
    public static void Track(int eventId, int eventType, string key1, string? value1, EventParam parameter) =>
        trackerImpl?.Track(eventId, eventType, new List<EventParam> { new(key1, value1), parameter });

    [Shell]
    public static void Track(int eventId, int eventType, EventParam parameter) =>
        trackerImpl?.Track(eventId, eventType, new List<EventParam> { parameter });

    [Shell]
    public static void Track(int eventId, int eventType, List<EventParam>? parameters) =>
        trackerImpl?.Track(eventId, eventType, parameters);

    [Shell]
    public static void Track(int eventId, int eventType, byte[] payload) => trackerImpl?.Track(eventId, eventType, payload);
}
