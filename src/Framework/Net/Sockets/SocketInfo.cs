using System.Net;

namespace Gloamcraft.Framework;

/// <summary>One call to connect. What belongs to another one than the current is out of date.</summary>
public sealed class SocketInfo
{
    public SocketInfo(HostInfo hostInfo, object? context)
    {
        HostInfo = hostInfo;
        Context = context;
        if (IPAddress.TryParse(hostInfo.Hostname, out var address))
            IPAddress = address;
    }

    public HostInfo HostInfo { get; }

    /// <summary>The caller's own value, which comes back with every event.</summary>
    public object? Context { get; }

    /// <summary>The address that answered.</summary>
    public IPAddress? IPAddress { get; set; }

    public override string ToString() => IPAddress == null
        ? HostInfo.ToString()
        : $"{HostInfo.Protocol}://{IPAddress}:{HostInfo.Port} ({HostInfo.Hostname})";
}
