using System.Linq;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

public sealed class ProfileTests
{
    [Fact]
    public void User_model_reports_changes_and_each_account_has_its_own_preferences() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        var user = UserModel.Instance;
        long now = Models.Game.Clock.CurrentTime;
        UserPlayerPrefs.SpecialOffersSeen.SetLong(7);
        user.Initialize(new WizardLoginResponse
        {
            userInfo = new() { userId = -1297, level = 1, experience = 19, rating = 399, arenaLevel = 1 },
            vipInfo = new() { isActive = true, expiresAt = now + UnixTime.Minute },
        });
        Assert.Equal(("101", null), (user.PackedUserId, UserPlayerPrefs.SpecialOffersSeen.TryGetLong()));

        var heard = new List<string>();
        foreach (var (name, type) in new[]
            { ("xp", UserModel.OnExperienceGained), ("level", UserModel.OnLevelUp),
                ("up", UserModel.ArenaUp), ("vip", VipModel.VIPStateUpdate) })
        {
            user.Subscribe(type, () => heard.Add(name));
        }
        user.AddExperienceOnClient(0);
        user.AddExperienceOnClient(56);
        user.AddRatingOnClient(500);
        Assert.Equal((3, 0.5f, 2, true), (user.Level, user.LevelProgress, user.ArenaLevel, user.UserInfo.VIPIsAboutToExpire));
        Assert.Equal(["30/30", "25/50", "0/90"], new[] { 2, 3, 4 }.Select(UserInfoUtil.XpProgressForLevel));

        play.Later(6 * 24 + 23);
        Assert.Equal(["xp", "level", "up", "vip"], heard);
        Assert.True(VipModel.Instance.WasVip && user.UserInfo.VIPExpired && !user.UserInfo.ShowVipMemberSince);
        play.Later(2);
        Assert.False(VipModel.Instance.WasVip);
    });

    [Fact]
    public void Battle_history_page_requested_twice_is_listed_once() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        var page = new GetBattleHistoryResponse { status = SimpleStatus.Success };
        page.battleHistory.AddRange(Enumerable.Range(0, 10).Select(_ => new BattleHistoryInfo()));
        play.FaultInjector.Plan(new ServerStep("world", MessageCodeZL.GET_BATTLE_HISTORY),
            new Fault(FaultKind.Refuse) { Answer = page }, 2);
        var answers = 0;
        UserModel.Instance.Subscribe(UserModel.BattleHistoryUpdated, () => answers++);
        UserModel.Instance.FetchMoreBattles();
        UserModel.Instance.FetchMoreBattles();
        play.Until(() => answers == 2, "both answers");
        Assert.Equal((10, true), (UserModel.Instance.BattleHistory.Count, UserModel.Instance.HasMoreBattlesHistory));
    });
}
