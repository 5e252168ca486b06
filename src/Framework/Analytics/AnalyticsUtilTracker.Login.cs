using System.Globalization;

namespace Gloamcraft.Framework;

// The steps of a login. Each shall also carry the id of this run of the program.
public abstract partial class AnalyticsUtilTracker
{
    [Shell] public static void LoginFlowDynamicSettingsDownloaded() => Track(375, LoginEventType);
    [Shell] public static void LoginFlowDynamicSettingsFailed() => Track(376, LoginEventType);
    [Shell] public static void LoginFlowDynamicSettingsFailedButReadFromCache() => Track(431, LoginEventType);
    [Shell] public static void LoginFlowDynamicPaymentSettingsDownloaded() => Track(432, LoginEventType);
    [Shell] public static void LoginFlowDynamicPaymentSettingsFailed() => Track(433, LoginEventType);
    [Shell] public static void LoginFlowDynamicPaymentSettingsFailedButReadFromCache() => Track(434, LoginEventType);
    [Shell] public static void LoginFlowVersionPopupShown() => Track(377, LoginEventType);
    [Shell] public static void LoginFlowVersionUpdate() => Track(378, LoginEventType);
    [Shell] public static void LoginFlowVersionSkip() => Track(379, LoginEventType);

    [Shell]
    public static void LoginFlowLoggingToSocialNetwork(int snType) =>
        Track(384, LoginEventType, "sn_type", snType.ToString(CultureInfo.InvariantCulture));

    [Shell] public static void LoginFlowSNError(string error) => Track(388, LoginEventType, "error", error);
    [Shell] public static void LoginFlowLoginToOS() => Track(389, LoginEventType);
    [Shell] public static void LoginFlowOSLogin() => Track(390, LoginEventType);
    [Shell] public static void LoginFlowOSRegistration() => Track(392, LoginEventType);
    [Shell] public static void LoginFlowOSError(string error) => Track(393, LoginEventType, "error", error);
    [Shell] public static void LoginFlowLoginToGW() => Track(394, LoginEventType);
    [Shell] public static void LoginFlowGWDone() => Track(395, LoginEventType);
    [Shell] public static void LoginFlowGWError(string error) => Track(396, LoginEventType, "error", error);
    [Shell] public static void LoginFlowLocalizationLoaded() => Track(405, LoginEventType);
    [Shell] public static void LoginFlowLocalizationLoadingError() => Track(406, LoginEventType);
}
