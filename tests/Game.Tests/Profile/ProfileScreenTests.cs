using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Game.Tests;

public sealed class ProfileScreenTests
{
    [Fact]
    public void Arenas_are_paged_by_arrows_and_drag_and_a_new_one_is_scrolled_to() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Tap("Arena/Badge");
        play.Wait(ArenaUtil.GetArenaName(UserModel.Instance.ArenaLevel)).Step(1).Back();

        // The tutorial's arena is not shown.
        ArenaInfoPopup.Show(0, 1);
        play.Wait("Lantern Wood").Step(2);
        Assert.Equal((false, true), (play.Sees("Previous"), play.Sees("Next")));
        play.Drag("1100,740", "200,740").Step(2).Wait("70+").Tap("Previous").Step(1).Gone("Previous");
        play.Tap("Cards/Brute").Wait("CardInfoPopup").Step(1).Back().Step(1).Back();

        Models.Game.Settings.ArenaSettings!.TeaserArena = new() { ArenaLevel = 0, AscentTrophies = 9000, IsTeaser = true };
        ArenaInfoPopup.Show(4, 5);
        Assert.True(play.Step(0.8).Sees("Red Ruins") && !play.Sees("Star Citadel"));
        play.Wait("2,600+").Tap("Next").Wait("5,000+").Step(1);
        play.Tap("Next").Wait("Legendary arena").Wait("9,000+").Wait("The gates of this arena*").Gone("Next");
        play.Back().IsBackInMenu();
    });

    [Fact]
    public void Offer_of_a_new_arena_shows_its_cards_with_an_animation() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Climbed(2000, 0).Tap("Shop");
        static List<ArenaOfferCardRenderer> Cards() =>
            SceneObject.FindComponent<ArenaOfferRenderer>()?.SceneObject.GetComponentsInChildren<ArenaOfferCardRenderer>() ?? [];
        static float Cover(NComponent card) => card.FindChildByPath(["Flash"])!.Image!.fillAmount;

        play.Until(() => Cards().Count > 0, "the deal");
        Assert.All(Cards(), card => Assert.True(card.CardRarity > CardRarity.Common));
        foreach (var cover in (float[])[1f, 0f, 1f])
            play.Until(() => Cards().TrueForAll(card => MathF.Abs(Cover(card) - cover) < 0.01f), $"a cover of {cover}", 8);
    });

    [Fact]
    public void Profile_shows_the_VIP_time_until_its_end_and_leads_to_the_shop() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Tap("Plate").Wait("Battle deck");
        Assert.False(play.Sees("Extra gold"));
        play.Tap("Cards/Brute").Wait("CardInfoPopup").Step(1).Back().Step(1).Back();

        Assert.False(play.Member(7).Tap("Plate").Wait("Vip/7 days").Sees("Vip/Warning"));
        play.Step(1).Back().Later(6.5 * 24).Tap("Plate").Wait("Your VIP time ends in 1*h*");
        play.Later(5).Wait("Your VIP time ends in 5h*");
        play.Later(24).Wait("Vip/Expired").Wait("Your VIP time is over*");
        Assert.True(SceneObject.FindComponent<UserDetailsVIPInfo>()!.VipVfx!.IsTurnedOff);

        play.Tap("Extend").Gone("UserDetailsPopup").Until(() => MainMenuController.IsOnShopScreen, "the shop");
        // The profile closes shortly after the click. Press the back key in each of the frames before that.
        for (var frames = 0; frames < 8; frames++)
        {
            play.Home().Tap("Plate").Wait("Vip/Expired").Tap("Extend");
            play.Step(frames * Play.FrameTime).Back().Step(1).Gone("UserDetailsPopup");
        }
    });

    [Fact]
    public void Other_players_profile_has_no_history_and_the_own_one_opens_unread_mail() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Fought(1);
        var stranger = UserModel.Instance.BattleHistory[0].rightPlayer!.userInfo!.ToUserInfo();
        UserDetailsPopup.Show(stranger, null, scrollToReplays: false);
        play.Wait("Head/" + stranger.UserName).Wheel("700,500", -30).Step(1);
        Assert.False(play.Sees("Last battles") || play.Sees("Head/Edit"));

        OptionalModulesSettingsZL.Instance!.EnableDebugMenu = true;
        play.Back().Tap("Plate").Wait("Welcome to Gloamcraft");
        Assert.Equal(0, UserMessagesModel.Instance.NumOfUnreadMsgs);
        play.Tap("PlayerProfilePopup/Close").Tap("Plate").Wait("Battle deck").Step(1).Back().IsBackInMenu();
    });
}
