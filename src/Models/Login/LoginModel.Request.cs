using System.Globalization;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

public partial class LoginModel
{
    public const string NoOldGloamcraftId = "NO_OLD_GLOAMCRAFT_ID";
    public const string OldGloamcraftIdKey = "OLD_GLOAMCRAFT_ID";

    /// <summary>The login that an earlier version of the game stored on this device, or null.</summary>
    public static string? OldGloamcraftId =>
        Storage.Instance.GetStringForKey(OldGloamcraftIdKey) is var id && !string.IsNullOrWhiteSpace(id)
            && id != NoOldGloamcraftId
            ? id
            : null;

    public WizardLoginRequest GenerateLoginRequest()
    {
        var request = new WizardLoginRequest
        {
            username = GetSocialUsername(),
            gameMechanicsVersion = VersionSettingsZL.Instance?.GameMechanicsVersion ?? 0,
            platformType = WizardPlatformType.Android,
            timeZoneInfo = GetTimeZoneInfo(TimeZoneInfo.Local, NTime.UtcNow),
            analytics = new WizardLoginRequest.Analytics
            {
                buildVersion = AppInfo.I is { } build
                    ? $"{PlatformInfo.PlatformName}-{build.BundleIdentifier}-{build.BundleVersion}-{build.BundleVersionCode}"
                    : PlatformInfo.PlatformName,
                gpu = Graphics.DeviceName,
                graphicsApi = Graphics.ApiName,
                graphicsMemory = Graphics.MemorySize.ToString(CultureInfo.InvariantCulture),
                shaderLevel = Graphics.ShaderLevel.ToString(CultureInfo.InvariantCulture),
                cpuCount = SystemInformation.ProcessorCount.ToString(CultureInfo.InvariantCulture),
                cpuFrequency = SystemInformation.ProcessorFrequency.ToString(CultureInfo.InvariantCulture),
            },
        };
        if (GoogleAgent.Instance.DeviceToken is { } token && !string.IsNullOrWhiteSpace(token))
            request.deviceToken = token;
        if (long.TryParse(
            OldGloamcraftId, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var oldId))
        {
            request.oldGloamcraftId = oldId;
        }

        return request;
    }

    /// <summary>The player's name on the games service if it is known and short enough, otherwise a default name.</summary>
    public static string GetSocialUsername()
    {
        var name = AccountManager.Instance.GetSocialNetworkManager((int)SocialNetworkType.GOOGLE_PLUS)?.LoggedInUser?.Username;
        if (string.IsNullOrEmpty(name) || name.Length >= SettingsProvider.DefaultProvider.TutorialSettings?.MaxUsernameLength)
            return NLocalization.Get("user_default_name_in_tutorials");
        Preferences.Set(SocialNetworkModel.SnName, name);
        return name;
    }

    internal static WizardLoginRequest.TimeZoneInfo GetTimeZoneInfo(TimeZoneInfo zone, DateTime utcNow)
    {
        var now = TimeZoneInfo.ConvertTimeFromUtc(utcNow, zone);
        var current = (int)zone.GetUtcOffset(now).TotalMilliseconds;
        // On some systems, the adjustment rules list only the months in which the clocks change, so this value may stay 0.
        var delta = 0;
        foreach (var rule in zone.GetAdjustmentRules())
        {
            if (rule.DateStart.Year <= now.Year && now.Year <= rule.DateEnd.Year && rule.DaylightDelta != TimeSpan.Zero)
                delta = (int)rule.DaylightDelta.TotalMilliseconds;
        }
        var isMoved = zone.IsDaylightSavingTime(now) ? delta > 0 : delta < 0;
        return new()
        {
            rawOffsetMillis = isMoved ? current - Math.Abs(delta) : current,
            currentOffsetMillis = current,
            daylightSavingsOffsetMillis = Math.Abs(delta),
        };
    }
}
