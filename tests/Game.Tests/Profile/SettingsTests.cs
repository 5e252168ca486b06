using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Protocol;
using ErrorType = Gloamcraft.Models.SocialNetworkModel.ErrorType;

namespace Gloamcraft.Game.Tests;

public sealed class SettingsTests
{
    private const string Goblin = "A goblin with a bulging purse";

    [Fact]
    public void Settings_work_and_show_only_networks_that_exist() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions
        {
            // The server offers a language for which there are no texts.
            AtServer = server =>
                server with { GeneralSettings = server.GeneralSettings.Replace("\"en_US\"", "\"en_US\",\"th_TH\"") },
        });
        play.Tap("Header/Settings").Tap("Music/Track").Step(1);
        Assert.Equal((false, true), (AudioPreferences.Instance.GlobalMusicEnabled, AudioPreferences.Instance.GlobalSFXEnabled));
        Assert.False(play.Sees("Connect"));

        play.Tap("Player ID").Wait("Your player ID").Tap("AlertPopup/Confirm");
        Assert.Equal(UserModel.Instance.PackedUserId, Services.Clipboard.Text);

        play.Tap("Language/Change").Tap("Languages/English").Step(1).Expect("th_TH").Tap("Languages/ItemRenderer*#3");
        play.Wait("That language could not be downloaded.").Gone("ChangeLanguagePopup");

        Services.GamesService = Services.SocialNetwork = new ScriptedNetwork("Ada");
        play.Back().Tap("Header/Settings").Wait("Music/Off");
        var settings = PopupManager.Instance.TopPopupAddon!.SceneObject;
        var buttons = settings.GetComponentsInChildren<SettingsButtonComponent>(true).ToList();
        foreach (var (network, success, isLink, error, shown) in new[]
        {
            (SocialNetworkType.FACEBOOK, false, true, ErrorType.CANCELLED, "Friends/Join the circle"),
            (SocialNetworkType.FACEBOOK, false, true, ErrorType.ERROR_SERVER_RETURN_ERROR, "Not linked"),
            (SocialNetworkType.FACEBOOK, false, true, ErrorType.ERROR_ACCOUNT_IN_USE, "Load the other player?"),
            (SocialNetworkType.GOOGLE_PLUS, false, true, ErrorType.ERROR_DURING_LOGIN_TO_SN, "*signed in to Google Play."),
            (SocialNetworkType.GOOGLE_PLUS, false, true, ErrorType.ERROR_ACCOUNT_IN_USE, "Load the other player?"),
        })
        {
            // An error message appears only if the player has asked for the link.
            buttons.ForEach(static button => button.ShowSpinner());
            SocialNetworkModel.Instance.Dispatch(
                SocialNetworkModel.OnLinkingDone, new SocialNetworkModel.SocialNetworkEventArgs(network, success, isLink, error));
            Assert.True(play.Step(1).Sees(shown), shown);
            play.Maybe("AlertPopup/Cancel").Maybe("AlertPopup/Confirm");
        }
    });

    [Fact]
    public void Volume_is_kept_after_muting_and_restarting() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Tap("Header/Settings").Drag("Sounds/Volume/Slider", "Sounds/Switch").Step(0.5);
        var volume = AudioPreferences.Instance.EffectsVolume;
        Assert.InRange(volume, 0.1f, 0.9f);
        play.Tap("Sounds/Track").Step(0.5);
        Assert.Equal(0, AudioSystem.GetParameter("effects"));
        play.Tap("Sounds/Track").Step(0.5);
        Assert.Equal((volume * volume, 1), (AudioSystem.GetParameter("effects"), AudioSystem.GetParameter("music")));
        Assert.Equal(volume, Preferences.GetFloat("EffectsVolume"));
    });

    [Fact]
    public void Settings_that_do_not_fit_scroll_without_moving_the_volume() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        Services.GamesService = new ScriptedNetwork("Ada");
        play.Tap("Header/Settings").Step(1);
        Assert.False(play.CanPress("Games/Link"));

        play.Drag("Sounds/Volume/Slider", "Sounds/Switch").Tap("Music/Track").Step(0.5);
        var volume = AudioPreferences.Instance.EffectsVolume;
        Assert.InRange(volume, 0.1f, 0.9f);
        Assert.False(AudioPreferences.Instance.GlobalMusicEnabled);

        play.Wheel("Sounds/Volume", -3).Step(0.5).Tap("Games/Link").Wait("Not linked");
        Assert.Equal(volume, AudioPreferences.Instance.EffectsVolume);
    });

    [Fact]
    public void Credits_pay_once_for_the_hidden_name_and_close_at_their_end() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Tap("Header/Settings").Tap("Links/Credits").Wheel("700,400", -2);
        var gems = WalletModel.Instance.HardCurrency.Amount + Models.Game.Settings.EconomySettings!.CreditsGemReward;
        var counter = ApplicationHeaderController.Instance!.GemsGroup;
        int before = counter.Amount, lowest = before;
        play.Framed += () => lowest = counter.Alive() ? Math.Min(lowest, counter.Amount) : lowest;

        play.Until(() => play.CanPress(Goblin), "the goblin", 150).Maybe(Goblin).Maybe(Goblin).Back();
        play.Wait("You caught the goblin*").Gone("Made by many hands").Step(1).Back().Step(2);

        Assert.Equal((gems, gems, before), (WalletModel.Instance.HardCurrency.Amount, counter.Amount, lowest));
        play.Climbed(0, 0).Tap("Header/Settings").Tap("Links/Credits").Wait("Made by many hands");
        var lines = PopupManager.Instance.TopPopup!.GetComponentInChildren<NScrollableList>()!.DataProvider!;
        Assert.DoesNotContain(Goblin, lines.Cast<string>());
        Assert.True(play.Step(140).Sees("Made by many hands"));
        play.Gone("Made by many hands");
    });
}
