using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Texts that differ between the two networks of the platform.</summary>
public static class SNTypeUtil
{
    public static string ErrorLoginMessage(SocialNetworkType type) =>
        NLocalization.Get(type == SocialNetworkType.GOOGLE_PLUS ? "google_login_error" : "game_center_login_error");

    public static string LoadProfileMessage(SocialNetworkType type) => NLocalization.Get(
        type == SocialNetworkType.GOOGLE_PLUS ? "load_google_play_profile_message" : "load_game_center_profile_message");
}
