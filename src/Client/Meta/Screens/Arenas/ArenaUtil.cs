namespace Gloamcraft.Client;

/// <summary>Names and pictures of the arenas. Level 0 is that of the tutorial.</summary>
public static partial class ArenaUtil
{
    public static Texture? GetArenaBackground(int level) => NResources.Load<Texture>(BackgroundPath(level));

    internal static string BackgroundPath(int level) => "UITextures/Arena/Background/ui_arenaBground_" + level.ToStringLookup();
}
