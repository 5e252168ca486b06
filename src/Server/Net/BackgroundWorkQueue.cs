using System.Threading;
using System.Threading.Tasks;

namespace Gloamcraft.Server;

/// <summary>
/// Runs what takes its time beside the threads that serve connections, and never on more than half of the machine.
/// </summary>
internal sealed class BackgroundWorkQueue
{
    private readonly SemaphoreSlim places = new(Math.Max(1, Environment.ProcessorCount / 2));

    public async Task<T> Run<T>(Func<T> work)
    {
        const TaskCreationOptions ownThread =
            TaskCreationOptions.LongRunning | TaskCreationOptions.RunContinuationsAsynchronously;
        await places.WaitAsync().ConfigureAwait(false);
        try
        {
            return await Task.Factory.StartNew(work, CancellationToken.None, ownThread, TaskScheduler.Default)
                .ConfigureAwait(false);
        }
        finally
        {
            places.Release();
        }
    }
}
