/*
 * Loads avatar textures and frames from the resources by name, and compares an avatar's unlock
 * level with the level stored when the picker was last recorded, to decide whether it counts as
 * new.
 */
namespace Gloamcraft.Client;

/// <summary>Avatars' pictures and frames, and which avatars the player hasn't seen yet.</summary>
public static class AvatarUtils
{
    public const int DefaultAvatarId = 1;
    public const int BotAvatarId = 2000;
    public const string AvatarPath = "UITextures/Avatars/avatar_{0}";

    public static TextureData? VIPFrame => Frame("ui_playerAvatar_frame_vip");

    public static TextureData? VIPExpiredFrame => Frame("ui_playerAvatar_frame_vip_inactive");

    public static TextureData? RegularFrame => Frame("avatar_frame_regular");

    public static Texture? GetTexture(int avatarId) =>
        NResources.Load<Texture>(AvatarPath.SwapPlaceholders(avatarId == 0 ? DefaultAvatarId : avatarId));

    /// <summary>From the level that unlocks it until the picker is next closed.</summary>
    public static bool ShouldShowNew(int avatarId)
    {
        // With a stored level of 5, an avatar of level 7 is new and one of level 5 is not. Avatars
        // of level 1 are never new.
        var unlockLevel = Game.Settings.LevelSettings!.AvatarUnlocksOnLevel(avatarId);
        return unlockLevel != 1 && Preferences.GetInt(CreateInternalPickAvatarKey()) < unlockLevel;
    }

    public static void SaveLastOpenedPickAvatarPopup(int level) => Preferences.Set(CreateInternalPickAvatarKey(), level);

    /// <summary>
    /// The user's id keeps accounts on one device apart.
    /// </summary>
    public static string CreateInternalPickAvatarKey() => FormattableString.Invariant($"LastPickAvatarFix_{UserModel.Instance.UserId}");

    private static TextureData? Frame(string name) => NResources.Load<TextureData>("UITextures/AvatarFrames/" + name);
}
