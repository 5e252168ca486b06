using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests what the menu provides for screens and animations, apart from what a player can reach by clicking.</summary>
public sealed class MenuPiecesTests
{
    private static MainScreenController Main => MainScreenController.Instance!;
    private static ApplicationNavigationController Bar => ApplicationNavigationController.Instance!;

    [Fact]
    public void Menu_parts_are_restored_after_animations() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Home().Step(1);
        NComponent[] moved = [Main.FightButton, Main.EditDeckButton, Bar.MenuItemList];
        var places = Array.ConvertAll(moved, part => (part.X, part.Y, part.Alpha));

        Main.SlideAway();
        Bar.SlideAway();
        play.Step(1);
        Assert.DoesNotContain(["Battle", "MainScreen/Deck", "Navigation/Shop"], play.CanPress);
        Main.SlideBack();
        Bar.SlideBack();
        Assert.True(play.Step(1).CanPress("Battle"));
        Assert.Equal(places, moved.Select(part => (part.X, part.Y, part.Alpha)));

        var backdrop = MainMenuBackgroundController.Instance!;
        UITexture Painting(string name) =>
            backdrop.SceneObject.GetComponentsInChildren<UITexture>().Single(texture => texture.SceneObject.Name == name);
        float LastAlpha() => Painting("LastPainting").GetComponent<NComponent>()!.Alpha;
        var first = Painting("Painting").mainTexture;
        var next = ArenaUtil.GetArenaBackground(1)!;
        backdrop.AnimateTextureChange(next, useParallax: true);
        Main.FightButton.XpVfxGlow();
        HandPlay.The<FreeGiftVFX>().StartAnimation();
        play.Step(0.08);
        Assert.Equal((first, next), (Painting("LastPainting").mainTexture, Painting("Painting").mainTexture));
        Assert.InRange(LastAlpha(), 0.01f, 0.99f);
        Assert.True(Main.FightButton.Transform.LocalScale.x > 1);
        play.Step(1);
        Assert.Equal((0, 1), (LastAlpha(), Main.FightButton.Transform.LocalScale.x));
        play.Tap("Navigation/Shop").Gone("Battle");
    });

    [Fact]
    public void Small_popups_report_one_answer_and_restore_the_menu() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Home().Invited().Wait("GuildInvitePopup").Tap("GuildInvitePopup/Close");
        var invite = GuildsModel.Instance.GuildInvites[0];
        List<string> answers = [];
        foreach (var button in (string[])["Decline", "Accept"])
        {
            GuildInvitePopup.Show(invite, () => answers.Add("no"), () => answers.Add("yes"));
            play.Wait("Join Midnight Circle?").Step(1);
            play.Tap("Answers/" + button).Maybe("Answers/" + button).Gone("GuildInvitePopup");
        }

        var gold = WalletModel.Instance.SoftCurrency.Amount;
        BuyMissingCurrencyPopup.Show(CurrencyType.Soft, gold + 50, () => answers.Add("closed"));
        play.Tap("BuyMissingCurrencyPopup/Confirm").Wait("Not enough gems").Step(1);
        play.Back().Tap("BuyMissingCurrencyPopup/Cancel").Gone("BuyMissingCurrencyPopup").HasSettled();

        Assert.Equal(["no", "yes", "closed"], answers);
        Assert.Equal(gold, WalletModel.Instance.SoftCurrency.Amount);
    });

    [Fact]
    public void Chest_animation_follows_filling_and_emptying() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Home();
        var chest = play.Host.Show(Chest3D.GetPath(ChestType.GoldChest)).GetComponent<Chest3D>()!;
        (Action Step, string State)[] steps =
        [
            (() => chest.Spawn(false, false), "Drop"), (chest.StartFilling, "Fill"), (chest.FinishFilling, "Full"),
            (chest.EmptyOut, "Empty"),
        ];
        foreach (var (step, state) in steps)
        {
            step();
            play.Step(2);
            Assert.True(chest.ChestSceneObject.GetComponent<StateMachine>()!.CurrentState().IsName(state), state);
        }
    });
}
