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
    /// For the length of a collection the store does not hold its objects; what nobody else holds is gone then.
    /// </summary>
    public IOperation ReleaseUnused()
    {
        lock (guard)
        {
            var held = Entries.Where(entry => entry.Value != null).ToList();
            ForgetLargePictures(held);
            ImageBuffers.Forget();
            Graphics.Device.ForgetPastFrames();
            held.ForEach(static entry => entry.LoosenHold());
            return new Release(Task.Run(Collect), () =>
            {
                lock (guard)
                    held.ForEach(static entry => entry.RegainHold());
            });
        }
    }

    /// <summary>One stale reference into a scene that is gone holds all its paintings, at four megabytes each.</summary>
    private static void ForgetLargePictures(List<ContentEntry> held)
    {
        foreach (var entry in held)
        {
            if (entry.Value is PictureTexture { IsAsLargeAsTheScreen: true } picture)
                picture.Forget();
        }
    }

    /// <summary>Behind a loading screen there is time to close the gaps too, and to give them back to the system.</summary>
    private static void Collect()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        GC.WaitForPendingFinalizers();
        NativeHeap.Trim();
    }

    /// <summary>Destroys what was made of the files, or only forgets it.</summary>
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
