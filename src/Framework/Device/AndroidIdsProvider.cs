using System.Globalization;

namespace Gloamcraft.Framework;

/// <summary>Provides the id with which this device logs in as a guest. It is generated once and stored.</summary>
public static class AndroidIdsProvider
{
    public const string AndroidLoginIdKey = "ANDROID_LOGIN_ID_KEY";

    public static string AndroidLoginId
    {
        get
        {
            var known = Storage.Instance.GetStringForKey(AndroidLoginIdKey);
            if (!string.IsNullOrWhiteSpace(known))
                return known;
            var id = SystemInformation.DeviceId.Trim();
            if (GuestSettings.Instance.IsAndroidIdBad(id))
            {
                id = string.Create(CultureInfo.InvariantCulture,
                    $"NEWA{TimeUtils.ToEpochTimestamp(NTime.UtcNow)}{Random.Shared.Next(10, 10000)}");
            }
            Storage.Instance.StoreStringForKey(AndroidLoginIdKey, id);
            return id;
        }
    }
}
