using System.Net;

namespace Gloamcraft.Framework;

/// <summary>Identifies one call of Connect. Events that belong to an earlier call are ignored.</summary>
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

    /// <summary>A value of the caller, which is passed back with every event.</summary>
    public object? Context { get; }

    /// <summary>The address that has responded.</summary>
    public IPAddress? IPAddress { get; set; }

    public override string ToString() => IPAddress == null
        ? HostInfo.ToString()
        : $"{HostInfo.Protocol}://{IPAddress}:{HostInfo.Port} ({HostInfo.Hostname})";
}
