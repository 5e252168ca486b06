using System.Linq;

namespace Gloamcraft.Models;

public static class GuildEmblemModel
{
    /// <summary>The emblems that a guild can choose.</summary>
    public static IReadOnlyList<GuildEmblem> AllEmblems
    {
        get
        {
            var first = GuildsModel.GuildSettings.MinimumEmblemId;
            var last = GuildsModel.GuildSettings.MaximumEmblemId;
            return [.. Enumerable.Range(first, Math.Max(0, last - first + 1)).Select(GuildEmblem.Get)];
        }
    }
}
