using System.Net.Sockets;

namespace Gloamcraft.Framework;

/// <summary>A server's address: a DNS name or an address literal, a port and how to speak to it.</summary>
public sealed record HostInfo(string Hostname, int Port, ProtocolType Protocol)
{
    public override string ToString() => $"{Protocol}://{Hostname}:{Port}";
}
