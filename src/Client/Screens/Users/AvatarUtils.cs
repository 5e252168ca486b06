using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>The pictures and frames of avatars, and the information which avatars the player has not seen yet.</summary>
public static class AvatarUtils
{
    public const int DefaultAvatarId = 1;
    public const int BotAvatarId = 2000;
    public const string AvatarPath = "UITextures/Avatars/avatar_{0}";

    private const string RivalPath = "UITextures/Avatars/rival_{0}";

    public static TextureData? VIPFrame => Frame("ui_playerAvatar_frame_vip");

    public static TextureData? VIPExpiredFrame => Frame("ui_playerAvatar_frame_vip_inactive");

    public static TextureData? RegularFrame => Frame("avatar_frame_regular");

    /// <summary>Returns the default avatar for 0 and for an id that this version does not know.</summary>
    public static Texture? GetTexture(int avatarId)
    {
        var path = AvatarPath.SwapPlaceholders(avatarId);
        return NResources.Load<Texture>(NResources.IsValid(path) ? path : AvatarPath.SwapPlaceholders(DefaultAvatarId));
    }

    /// <summary>The portrait of the wizard who is fighting, in the colours of his side.</summary>
    public static Texture? FaceOf(WizardType wizard, bool left)
    {
        var avatar = WizardFaces.AvatarOf(wizard);
        return left ? GetTexture(avatar) : NResources.Load<Texture>(RivalPath.SwapPlaceholders(avatar));
    }

    /// <summary>True from the moment when the avatar is unlocked until the player next closes the avatar selection.</summary>
    public static bool ShouldShowNew(int avatarId)
    {
        var unlockLevel = Game.Settings.LevelSettings!.AvatarUnlocksOnLevel(avatarId);
        return unlockLevel != 1 && Preferences.GetInt(CreateInternalPickAvatarKey()) < unlockLevel;
    }

    public static void SaveLastOpenedPickAvatarPopup(int level) => Preferences.Set(CreateInternalPickAvatarKey(), level);

    public static string CreateInternalPickAvatarKey() => UserPlayerPrefs.UserKey("LastPickAvatarFix_");

    private static TextureData? Frame(string name) => NResources.Load<TextureData>("UITextures/AvatarFrames/" + name);
}
