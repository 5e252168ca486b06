namespace Gloamcraft.Framework;

// Events for the steps of a login. Each carries the id of this run, because there is no user id yet that could link them.
public abstract partial class AnalyticsUtilTracker
{
    public static void LoginFlowDynamicSettingsDownloaded() => TrackStep(375);
    public static void LoginFlowDynamicSettingsFailed() => TrackStep(376);
    public static void LoginFlowDynamicSettingsFailedButReadFromCache() => TrackStep(431);
    public static void LoginFlowDynamicPaymentSettingsDownloaded() => TrackStep(432);
    public static void LoginFlowDynamicPaymentSettingsFailed() => TrackStep(433);
    public static void LoginFlowDynamicPaymentSettingsFailedButReadFromCache() => TrackStep(434);
    public static void LoginFlowVersionPopupShown() => TrackStep(377);
    public static void LoginFlowVersionUpdate() => TrackStep(378);
    public static void LoginFlowVersionSkip() => TrackStep(379);

    public static void LoginFlowDontForceSocialNetwork() => TrackStep(383);

    public static void LoginFlowLoggingToSocialNetwork(int snType) => TrackStep(384, Number("sn_type", snType));
    public static void LoginFlowFetchingFriends(int snType) => TrackStep(386, Number("sn_type", snType));

    public static void LoginFlowFriendsFetched(int snType, string? error) =>
        TrackStep(387, error == null ? Number("sn_type", snType) : new("error", error));

    public static void LoginFlowSNError(string error) => TrackStep(388, new("error", error));
    public static void LoginFlowLoginToOS() => TrackStep(389);
    public static void LoginFlowOSLogin() => TrackStep(390);
    public static void LoginFlowOSRegistration() => TrackStep(392);
    public static void LoginFlowOSError(string error) => TrackStep(393, new("error", error));
    public static void LoginFlowLoginToGW() => TrackStep(394);
    public static void LoginFlowGWDone() => TrackStep(395);
    public static void LoginFlowGWError(string error) => TrackStep(396, new("error", error));
    public static void LoginFlowLinkAccountsShown() => TrackStep(400);

    public static void LoginFlowLinkCanceled() => TrackStep(401);

    public static void LoginFlowLinkDone() => TrackStep(402);

    public static void LoginFlowLinkError() => TrackStep(403);

    public static void LoginFlowLocalizationLoaded() => TrackStep(405);
    public static void LoginFlowLocalizationLoadingError() => TrackStep(406);
    public static void LoginDone(int platformId) => TrackStep(430, Number("platform_id", platformId));

    private static void TrackStep(int eventId, EventParam detail = default) =>
        Track(eventId, LoginEventType, detail, AnalyticsUniqueId);
}
