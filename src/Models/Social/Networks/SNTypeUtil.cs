using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>Localized texts for the individual networks.</summary>
public static class SNTypeUtil
{
    public static string ErrorLoginMessage(SocialNetworkType type) => NLocalization.Get(type switch
    {
        SocialNetworkType.GOOGLE_PLUS => "google_login_error",
        SocialNetworkType.FACEBOOK => "facebook_login_error",
        _ => "game_center_login_error",
    });

    public static string LoadProfileMessage(SocialNetworkType type) => NLocalization.Get(type switch
    {
        SocialNetworkType.GOOGLE_PLUS => "load_google_play_profile_message",
        SocialNetworkType.FACEBOOK => "load_facebook_profile_message",
        _ => "load_game_center_profile_message",
    });
}
