namespace Gloamcraft.Models;

// Events about screens, touches, tutorials and settings.
public abstract partial class AnalyticsZlTracker
{
    /// <summary>The name of the screen is not a parameter here, because every event contains it.</summary>
    public static void ScreenChanged() => TrackGameEvent(6003);

    public static void Touch(TouchData touch) => TrackGameEvent(
        6002, Fraction("x", touch.Cordinates.x, "G15"), Fraction("y", touch.Cordinates.y, "G15"), Name("state", touch.TouchState),
        Number("id", touch.TouchID));

    public static void TutorialEnded(string tutorialName) => TrackGameEvent(7005, new EventParam("tutorial", tutorialName));

    public static void TutorialHintShown(string hintName) => TrackGameEvent(7006, new EventParam("hint", hintName));

    public static void TrackLanguageChanged(string language) => TrackGameEvent(7007, new EventParam("language", language));

    public static void TrackSound(bool music, bool sound) =>
        TrackGameEvent(7009, new("music", music ? "ON" : "OFF"), new("sound", sound ? "ON" : "OFF"));

    public static void ClickOnContactSupport(long userId) => Track(6008, InfoEventType, Number("userId", userId));

    public static void SurveyQuestionAnswers(string question, string answer) =>
        TrackGameEvent(7021, new("Question", question), new("Answer", answer));

    public static void TrackUserMail(long loginId, string email) =>
        TrackGameEvent(6004, Number("loginId", loginId), new("email", email));

    public static void NotificatonABTest(string group, bool userHasPermissions) =>
        TrackGameEvent(6300, new("testGroup", group), Flag("userHasPermissions", userHasPermissions));

    public static void NotificationABTestInit(string userGroup) =>
        TrackGameEvent(6301, [new("testGroup", userGroup), .. AppStartParams]);

    public static void PushNotificationsState()
    {
        var state = DeviceInfo.Instance.GetPushNotificationsState();
        if (state == Framework.PushNotificationsState.NotImplemented)
            return;
        var text = state switch
        {
            Framework.PushNotificationsState.Unsupported => "not supported",
            Framework.PushNotificationsState.Disabled => "disabled",
            Framework.PushNotificationsState.Enabled => "enabled",
            _ => null,
        };
        Track(
            2007, InfoEventType, Number("platform_id", StoreData.Instance.PlatformId),
            new("device_id", AnalyticsIdsProvider.GetDeviceGuid()), new("push_notif_state", text));
    }
}
