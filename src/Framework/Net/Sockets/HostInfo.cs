using System.Net.Sockets;

namespace Gloamcraft.Framework;

/// <summary>The address of a server: a host name or an IP address, a port and a protocol.</summary>
public sealed record HostInfo(string Hostname, int Port, ProtocolType Protocol)
{
    public override string ToString() => $"{Protocol}://{Hostname}:{Port}";
}
