using System.Linq;
using System.Net;
using System.Threading;
using System.Threading.Tasks;

namespace Gloamcraft.Server;

/// <summary>
/// Limits the memory that all clients use together. When it is exceeded, the address with the largest total is selected, and its
/// largest client is removed.
/// </summary>
internal sealed class SharedByteLimit(long size)
{
    private readonly Lock gate = new();

    /// <summary>Contains only clients that use some memory now.</summary>
    private readonly HashSet<Use> users = [];
    private long used;

    /// <param name="close">Called once, on another thread, when the memory has to be freed.</param>
    public Use Register(IPAddress address, Action close) => new(this, address, close);

    private void Change(Use user, long bytes)
    {
        lock (gate)
        {
            if (user.IsEvicted)
                return;
            used += bytes;
            user.Bytes += bytes;
            if (user.Bytes > 0)
                users.Add(user);
            else
                users.Remove(user);
            while (used > size && users.Count > 0)
            {
                Evict(users.GroupBy(one => one.Address).MaxBy(group => group.Sum(one => one.Bytes))!
                    .MaxBy(one => one.Bytes)!);
            }
        }
    }

    private void Evict(Use user)
    {
        user.IsEvicted = true;
        users.Remove(user);
        used -= user.Bytes;
        _ = Task.Run(user.Close);
    }

    /// <summary>The memory that one client uses.</summary>
    internal sealed class Use(SharedByteLimit limit, IPAddress address, Action close) : IDisposable
    {
        public IPAddress Address => address;
        public Action Close => close;
        public long Bytes { get; set; }
        public bool IsEvicted { get; set; }

        /// <param name="bytes">Negative when memory is freed.</param>
        public void Add(long bytes) => limit.Change(this, bytes);

        public void Dispose() => Add(-Bytes);
    }
}
