using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Counts the users of large textures, so that unused ones can be unloaded.</summary>
public static class TextureMemoryLock
{
    public static class Atlasses
    {
        private static readonly Dictionary<UIAtlas, int> AtlasMemoryLocks = [];
        private static bool unloadingSuspended;

        public static void Wait(UIAtlas? atlas)
        {
            if (!NApplication.IsPlaying || Counted(atlas) is not { } counted)
                return;
            if (AtlasMemoryLocks.TryGetValue(counted, out var count))
            {
                AtlasMemoryLocks[counted] = count + 1;
                return;
            }

            AtlasMemoryLocks[counted] = 1;
            counted.LoadToMemory();
        }

        public static void Release(UIAtlas? atlas)
        {
            if (!NApplication.IsPlaying || Counted(atlas) is not { } counted
                || !AtlasMemoryLocks.TryGetValue(counted, out var count))
            {
                return;
            }

            if (count > 1 || unloadingSuspended)
            {
                AtlasMemoryLocks[counted] = Math.Max(count - 1, 0);
                return;
            }

            AtlasMemoryLocks.Remove(counted);
            counted.UnloadFromMemory();
        }

        /// <summary>Keeps atlases without users in memory until <see cref="ResumeAtlasUnloading"/> is called.</summary>
        public static void SuspendAtlasUnloading() => unloadingSuspended = true;

        public static void ResumeAtlasUnloading()
        {
            unloadingSuspended = false;
            foreach (var (atlas, count) in AtlasMemoryLocks.ToArray())
            {
                if (count >= 1)
                    continue;
                AtlasMemoryLocks.Remove(atlas);
                atlas.UnloadFromMemory();
            }
        }

        /// <summary>
        /// Returns the atlas whose users are counted. It is null for run-time atlases and those that are always kept in memory.
        /// </summary>
        private static UIAtlas? Counted(UIAtlas? atlas)
        {
            if (atlas is { Type: UIAtlas.AtlasType.Reference })
                atlas = atlas.replacement;
            return !atlas.Alive() || atlas.Texture is RenderTarget || atlas.KeepInMemory
                || atlas.MainAtlas.OrNull()?.KeepInMemory == true
                ? null
                : atlas;
        }
    }
}
