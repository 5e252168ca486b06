using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Playthrough;

/// <summary>A past that the server makes up for the player. The client learns of it by a new login.</summary>
public sealed partial class Play
{
    [Step("fought COUNT", "battles in the history: won and lost in turn, some on the right, the third too old to watch")]
    public Play Fought(int count) => InThePast(player =>
    {
        for (var age = count - 1; age >= 0; age--)
            UnplayedBattle.Remember(player, hasWon: age % 2 == 0, onTheRight: age % 3 == 1, underOlderRules: age == 2);
    });

    [Step("won COUNT", "that many matches were won and paid, with trophies, chests and victory points")]
    public Play Won(int count) => InThePast(player =>
    {
        for (var i = 0; i < count; i++)
            UnplayedBattle.Settle(player, hasWon: true);
    });

    [Step("member DAYS", "the player is a VIP for that much longer")]
    public Play Member(int days) =>
        InThePast(player => VipMembership.Prolong(player, new VipOfferInfo { durationDays = days, id = Math.Min(2, days / 7) }));

    [Step("climbed TROPHIES EXPERIENCE", "the player has that much more of both")]
    public Play Climbed(int trophies, int experience) => InThePast(player =>
    {
        // One change moves a player by one arena at most.
        for (var i = 0; i < trophies; i++)
            BattleStakes.AddRating(player, 1);
        player.AddExperience(experience);
    });

    private Play InThePast(Action<Player> change)
    {
        // As the first step of a script it comes before the login, when there is no player yet.
        Wait("MainMenu");
        var before = UserModel.Instance.UserInfo;
        Server.World.Transact(transaction => change(transaction.Find(before.UserId)!));
        return Sleep(1).Until(
            () => UserModel.Instance.UserInfo != before && Scene == "MainMenu" && CanPress("Battle"), "a new login");
    }
}
