using System.Linq;
using System.Net.NetworkInformation;
using System.Threading.Tasks;

namespace Gloamcraft.Platform;

public enum NetworkReachability
{
    NotReachable,

    /// <summary>A mobile network, which may charge for data.</summary>
    ReachableViaCarrierDataNetwork,
    ReachableViaLocalAreaNetwork,
}

/// <summary>Says how the device is connected to the network.</summary>
public interface INetwork
{
    /// <summary>Returns immediately with a value that may be slightly out of date.</summary>
    NetworkReachability Reachability => Look();

    /// <summary>Asks the system. This can take longer than a frame.</summary>
    NetworkReachability Look();
}

internal sealed class SystemNetwork : INetwork
{
    private volatile NetworkReachability known = NetworkReachability.ReachableViaLocalAreaNetwork;
    private Task looking = Task.CompletedTask;

    /// <summary>Returns the last result and starts the next query in the background.</summary>
    public NetworkReachability Reachability
    {
        get
        {
            if (looking.IsCompleted)
                looking = Task.Run(Look);
            return known;
        }
    }

    public NetworkReachability Look()
    {
        var links = NetworkInterface.GetAllNetworkInterfaces().Where(link => link is
        {
            OperationalStatus: OperationalStatus.Up,
            NetworkInterfaceType: not (NetworkInterfaceType.Loopback or NetworkInterfaceType.Tunnel),
        }).ToList();
        return known = links.Count == 0 ? NetworkReachability.NotReachable
            : links.TrueForAll(IsMobile) ? NetworkReachability.ReachableViaCarrierDataNetwork
            : NetworkReachability.ReachableViaLocalAreaNetwork;
    }

    /// <summary>Under Linux, a modem can only be recognised by its name.</summary>
    private static bool IsMobile(NetworkInterface link) =>
        link.NetworkInterfaceType is NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2
            || link.Name.StartsWith("ww", StringComparison.Ordinal);
}
