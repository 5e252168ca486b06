using System.Threading;
using System.Threading.Tasks;

namespace Gloamcraft.Server;

/// <summary>
/// Runs slow work on separate threads, so that connections are not delayed. It uses at most half of the processor cores.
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
