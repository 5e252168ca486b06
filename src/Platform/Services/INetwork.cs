using System.Linq;
using System.Net.NetworkInformation;
using System.Threading.Tasks;

namespace Gloamcraft.Platform;

public enum NetworkReachability
{
    NotReachable,

    /// <summary>Its data may cost the player money.</summary>
    ReachableViaCarrierDataNetwork,
    ReachableViaLocalAreaNetwork,
}

/// <summary>How the device reaches the network.</summary>
public interface INetwork
{
    /// <summary>Known at once, and may be a little out of date.</summary>
    NetworkReachability Reachability => Look();

    /// <summary>Asks the system, which may take longer than a frame should.</summary>
    NetworkReachability Look();
}

internal sealed class SystemNetwork : INetwork
{
    private volatile NetworkReachability known = NetworkReachability.ReachableViaLocalAreaNetwork;
    private Task looking = Task.CompletedTask;

    /// <summary>The last answer. It starts the next look.</summary>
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

    /// <summary>Linux tells a modem by its name alone.</summary>
    private static bool IsMobile(NetworkInterface link) =>
        link.NetworkInterfaceType is NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2
            || link.Name.StartsWith("ww", StringComparison.Ordinal);
}
