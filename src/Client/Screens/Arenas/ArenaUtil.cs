namespace Gloamcraft.Client;

/// <summary>Names and pictures of the arenas. Level 0 is the arena of the tutorial.</summary>
public static class ArenaUtil
{
    public static Texture? GetArenaIcon(int level) => NResources.Load<Texture>(IconPath(level));

    public static Texture? GetArenaBackground(int level) => NResources.Load<Texture>(BackgroundPath(level));

    /// <summary>There is only one material, so it always shows the arena of the last call.</summary>
    public static Material? GetArenaBackgroundMaterial(int level)
    {
        var material = NResources.Load<Material>("UITextures/Arena/Background/ui_arena_bg_guiIni_mat");
        material?.MainTexture = GetArenaBackground(level);
        return material;
    }

    public static string GetArenaName(int level) => NLocalization.Get("arena_name_" + level.ToStringLookup());

    /// <summary>Returns for example "Arena 3".</summary>
    public static string GetArenaIdentificatorName(int level) =>
        level == 0 ? NLocalization.Get("tutorial_arena_name") : NLocalization.Get("arena_name", [level.ToStringLookup()]);

    public static string GetTrophiesNeeded(int level) =>
        TrophiesText(level < 2 ? 0 : Game.Settings.ArenaSettings!.MinimumNumOfTrhophies(level));

    internal static string TrophiesText(int trophies) =>
        NLocalization.Get("arena_popup_trophies_amount_needed", [trophies.ToAmountString()]);

    internal static string IconPath(int level) => "UITextures/Arena/Badges/ui_arenaBadge_" + level.ToStringLookup();

    internal static string BackgroundPath(int level) => "UITextures/Arena/Background/ui_arenaBground_" + level.ToStringLookup();
}
