using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Playthrough;

/// <summary>
/// Lets the server change the player's past, such as earlier battles. The client gets the new state by logging in again.
/// </summary>
public sealed partial class Play
{
    [Step("fought COUNT", "adds battles to the history: won and lost in turn, some on the right, the third too old to watch")]
    public Play Fought(int count) => InThePast(player =>
    {
        for (var age = count - 1; age >= 0; age--)
            UnplayedBattle.Remember(player, hasWon: age % 2 == 0, onTheRight: age % 3 == 1, underOlderRules: age == 2);
    });

    [Step("won COUNT", "adds that many won matches, with trophies, chests and victory points")]
    public Play Won(int count) => InThePast(player =>
    {
        for (var i = 0; i < count; i++)
            UnplayedBattle.Settle(player, hasWon: true);
    });

    [Step("member DAYS", "extends the VIP membership by that many days")]
    public Play Member(int days) =>
        InThePast(player => VipMembership.Prolong(player, new VipOfferInfo { durationDays = days, id = Math.Min(2, days / 7) }));

    [Step("climbed TROPHIES EXPERIENCE", "adds that much of both")]
    public Play Climbed(int trophies, int experience) => InThePast(player =>
    {
        // Each change of the rating moves a player by one arena at most.
        for (var i = 0; i < trophies; i++)
            BattleStakes.AddRating(player, 1);
        player.AddExperience(experience);
    });

    [Step("cards SEED", "gives the player's cards random levels and copies, so that about a third can be upgraded")]
    public Play Collected(int seed) => InThePast(player =>
    {
        var random = new Random(seed);
        foreach (var stored in player.State.cards)
        {
            var table = SpellTypeUtil.UpgradeTable((SpellType)stored.spellType)!;
            stored.level = random.Next(Math.Min(table.MaxLevel, 7) + 1);
            stored.subLevel = random.Next(table.MaxSubLevel(stored.level) + 1);
            stored.count = (int)(new SpellDefinition(stored).CardsForNextLevel * random.NextDouble() * 1.5);
        }
    });

    private Play InThePast(Action<Player> change)
    {
        // If this is the first step of a script, the player has not logged in yet.
        Wait("MainMenu");
        var before = UserModel.Instance.UserInfo;
        Server.World.Transact(transaction => change(transaction.Find(before.UserId)!));
        return Sleep(1).Until(
            () => UserModel.Instance.UserInfo != before && Scene == "MainMenu" && CanPress("Battle"), "a new login");
    }
}
