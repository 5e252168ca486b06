namespace Gloamcraft.Framework;

/// <summary>How to talk to one server. Times are in milliseconds where nothing else is said.</summary>
[InjectInstantiator(InjectionOrder.Util)]
public class SessionSettings
{
    /// <summary>Whether the session outlives its connections.</summary>
    public bool UseSessionLayerLogic { get; set; }

    public int ConnectTimeout { get; set; } = 10000;
    public int RequestTimeout { get; set; } = 15000;
    public int PingInterval { get; set; } = 15000;
    public int ReconnectInterval { get; set; } = 10000;

    /// <summary>Minutes that the program may sleep before its session counts as ended.</summary>
    public int SessionLength { get; set; } = 15;

    public int UDPPingInterval { get; set; } = 200;

    /// <summary>A silence after which the datagram link counts as lost.</summary>
    public int UDPConnectionLostInterval { get; set; } = 600;

    public bool SynchronizeTime { get; set; }
    public int DesiredTimeAccuracy { get; set; } = 1000;

    /// <summary>The largest number means that any accuracy will do.</summary>
    public int RequiredTimeAccuracy { get; set; } = int.MaxValue;
    public float TimeMarginMultiplier { get; set; } = 1f;
    public int TimeSyncTries { get; set; } = 10;

    /// <summary>Seconds before each retry; the last one serves for all that follow.</summary>
    public int[] TimeSyncRetryDelays { get; set; } = [2, 5, 5, 10];
}
