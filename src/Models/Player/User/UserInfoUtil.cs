namespace Gloamcraft.Models;

public static class UserInfoUtil
{
    public static UserInfo ToUserInfo(this Protocol.UserInfo user) => new(user);

    public static List<UserInfo> ToUserInfoList(this List<Protocol.UserInfo> users) => users.ConvertAll(ToUserInfo);

    /// <summary>Contains only the rating and progress, without id and name.</summary>
    public static Protocol.UserInfo ToProto(this UserInfo user) => new()
    {
        cardsObtained = user.CardsObtained,
        experience = user.Experience,
        previousGlobalPosition = user.PreviousGlobalPosition,
        previousLocalPosition = user.PreviousLocalPosition,
        rating = user.Rating,
        level = user.Level,
        lastWinTimestamp = user.LastWinTimestamp,
    };

    /// <summary>The own player's progress within a level as text.</summary>
    public static string XpProgressForLevel(int level)
    {
        var levels = Game.Settings.LevelSettings!;
        var user = UserModel.Instance;
        var range = levels.GetLevelExperienceRange(level - 1);
        var whole = range.UpperBound - range.LowerBound;
        var earned = level == user.Level ? user.Experience - range.LowerBound : level < user.Level ? whole : 0;
        return level == levels.MaxEnabledLevel
            ? NLocalization.Get("xp_on_max_level", [earned.ToAmountString()])
            : NLocalization.Get("level_popup_victory_points", [earned.ToAmountString(), whole.ToAmountString()]);
    }
}
