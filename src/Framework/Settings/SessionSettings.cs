namespace Gloamcraft.Framework;

/// <summary>The settings for the connection to one server. Times are in milliseconds unless the comment says otherwise.</summary>
[InjectInstantiator(InjectionOrder.Util)]
public class SessionSettings
{
    /// <summary>Whether the session is kept when its connection is lost.</summary>
    public bool UseSessionLayerLogic { get; set; }

    public int ConnectTimeout { get; set; } = 10000;
    public int RequestTimeout { get; set; } = 15000;
    public int PingInterval { get; set; } = 15000;
    public int ReconnectInterval { get; set; } = 10000;

    /// <summary>The time in minutes that the program may be suspended before its session has expired.</summary>
    public int SessionLength { get; set; } = 15;

    public int UDPPingInterval { get; set; } = 200;

    /// <summary>The time without data after which the UDP connection counts as lost.</summary>
    public int UDPConnectionLostInterval { get; set; } = 600;

    public bool SynchronizeTime { get; set; }
    public int DesiredTimeAccuracy { get; set; } = 1000;

    /// <summary>In milliseconds. The default accepts any accuracy.</summary>
    public int RequiredTimeAccuracy { get; set; } = int.MaxValue;
    public float TimeMarginMultiplier { get; set; } = 1f;
    public int TimeSyncTries { get; set; } = 10;

    /// <summary>The delays before the retries in seconds. The last one is repeated.</summary>
    public int[] TimeSyncRetryDelays { get; set; } = [2, 5, 5, 10];
}
