using System.Linq;
using System.Threading.Tasks;

namespace Gloamcraft.Platform;

internal sealed partial class ContentStore
{
    private sealed class Release(Task collection, Action finish) : IOperation
    {
        private bool finished;

        public bool IsDone
        {
            get
            {
                if (!collection.IsCompleted)
                    return false;
                if (!finished)
                    finish();
                return finished = true;
            }
        }
    }

    /// <summary>
    /// Releases objects that nothing else uses. Their references are weak during a garbage collection, and are restored for those
    /// that still exist.
    /// </summary>
    public IOperation ReleaseUnused()
    {
        lock (guard)
        {
            var held = Entries.Where(entry => entry.Value != null).ToList();
            ForgetLargePictures(held);
            ImageBuffers.Forget();
            Graphics.Device.ForgetPastFrames();
            held.ForEach(static entry => entry.MakeWeak());
            return new Release(Task.Run(Collect), () =>
            {
                lock (guard)
                    held.ForEach(static entry => entry.MakeStrong());
            });
        }
    }

    /// <summary>
    /// Unloads the pixels of large pictures. A single remaining reference to an old scene would otherwise keep all its paintings
    /// in memory, with four megabytes each.
    /// </summary>
    private static void ForgetLargePictures(List<ContentEntry> held)
    {
        foreach (var entry in held)
        {
            if (entry.Value is PictureTexture { IsAsLargeAsTheScreen: true } picture)
                picture.Forget();
        }
    }

    /// <summary>
    /// Runs a complete garbage collection and returns free memory to the operating system. There is enough time for this, because
    /// a loading screen is visible.
    /// </summary>
    private static void Collect()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        GC.WaitForPendingFinalizers();
        NativeHeap.Trim();
    }

    /// <summary>Closes the store. Its objects are either destroyed or only removed from the cache.</summary>
    public void Close(bool withObjects)
    {
        lock (guard)
        {
            foreach (var entry in Entries)
            {
                if (withObjects && entry.Value is EngineObject made)
                    EngineObject.DestroyNow(made);
                entry.Value = null;
            }
            entries.Clear();
            scenes.Clear();
        }
    }
}
