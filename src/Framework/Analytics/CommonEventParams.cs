using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Gloamcraft.Framework;

/// <summary>The parameters that many events share.</summary>
public class CommonEventParams : GenericSingleton<CommonEventParams>
{
    private EventParam? analyticsUniqueId;
    private EventParam[]? appStartParams;

    /// <summary>A hash of the installation's id. The id itself must not be sent, because a guest logs in with it.</summary>
    public virtual string DeviceId =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(SystemInformation.DeviceId)), 0, 16);

    /// <summary>A random id of this run of the program.</summary>
    public EventParam AnalyticsUniqueId => analyticsUniqueId ??= new EventParam(
        "unique_auto_id", string.Create(CultureInfo.InvariantCulture, $"{TimeUtils.ToEpochTimestamp(NTime.UtcNow)}-{DeviceId}"));

    public ReadOnlySpan<EventParam> AppStartParams => appStartParams ??=
    [
        new("device_id", DeviceId), AnalyticsUniqueId,
        new("platform_id", StoreData.Instance.PlatformId.ToString(CultureInfo.InvariantCulture)),
    ];

    /// <summary>Appends the parameters with which every event begins.</summary>
    public virtual void AddMandatoryParams(List<EventParam> parameters)
    {
        if (Navigation.Instance.CurrentScene is { } scene)
            parameters.Add(new("scene_id", scene.SceneID.ToStringLookup()));
    }

    public bool IsMandatoryParameter(string key)
    {
        List<EventParam> mandatory = [];
        AddMandatoryParams(mandatory);
        return mandatory.Exists(parameter => parameter.Key == key);
    }

    public bool IsAppStartParameter(string key) => Array.Exists([.. AppStartParams], parameter => parameter.Key == key);
}
