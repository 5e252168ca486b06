using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>Helper methods for the screens of a live event.</summary>
public static class LiveEventUtil
{
    public const string HasEndedKey = "live_event_screen_timer_hasEnded";
    public const string ClaimFailedKey = "open_chest_failed_message";

    /// <summary>Represents the absence of a live event.</summary>
    public static LiveEventState NullState => new() { settings = new() };

    public static string TimerString => Model.CurrentState switch
    {
        LiveEventModel.State.NotStartedYet => Countdown("live_event_screen_timer_startsIn", Model.TimeUntilEventStarts),
        LiveEventModel.State.Active => Countdown("live_event_screen_timer_endsIn", Model.TimeUntilEventEnds),
        _ => NLocalization.Get(HasEndedKey),
    };

    private static LiveEventModel Model => LiveEventModel.Instance;

    public static bool HasSpecialDeck(LiveEventType type) => LiveEventRules.HasOwnDeck(type);

    public static bool IsClaimed(LiveEventsMilestoneReward reward) => Model.IsClaimed(reward);

    public static string GetLiveEventBaseCDNUrl(string eventType) =>
        $"{LocationSettings.Instance.CdnAddress}LiveEvents/{eventType}/";

    public static string GetEventButtonUrl(string eventType) => GetLiveEventBaseCDNUrl(eventType) + "Button.png";

    public static string GetEventBackgroundUrl(string eventType) => GetLiveEventBaseCDNUrl(eventType) + "Background.jpg";

    public static string GetEventBadgeUrl(string eventType) => GetLiveEventBaseCDNUrl(eventType) + "Badge.png";

    // The pictures that are included in the program. Screens normally show pictures from the server.
    public static Texture? EventBackground(string? eventType) => LocalPicture<Texture>("eventBg_", eventType);

    public static Texture? EventBanner(string? eventType) => LocalPicture<Texture>("eventBadge_", eventType);

    public static TextureData? EventButton(string? eventType) => LocalPicture<TextureData>("eventBtn_", eventType);

    public static void SetAudioSwitch() => AudioSystem.SetSwitch("UI_LIVE_EVENT_TYPE", Model.Key);

    /// <summary>Creates a test event based on the game's clock.</summary>
    public static Protocol.LiveEventSettings ToProto(this Battle.LiveEventSettings record) =>
        record.ToProto(Game.Clock.CurrentTime);

    private static T? LocalPicture<T>(string kind, string? eventType)
        where T : class =>
        NResources.Load<T>($"UITextures/LiveEvents/{kind}{(string.IsNullOrEmpty(eventType) ? "ClassicChallenge" : eventType)}");

    private static string Countdown(string key, TimeSpan left) =>
        NLocalization.Get(key).SwapPlaceholders(TimeUtilsZl.GetRemainingTime(left));
}
