using System.Text;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Game.Tests;

public sealed class LanguageTests
{
    private const string Translated = "Confirm_exit", Untranslated = "Confirm_exit_text";

    [Fact]
    public void Open_survey_continues_after_the_language_was_changed() => Script.Run("""
        veteran
        tap Navigation/News
        tap Survey*/8
        step 1
        tap Header/Settings
        tap Language/Change
        tap Tiếng Việt
        step 2
        back
        tap Survey*/3
        stock
        """, new PlayOptions { Pictures = false });

    [Fact]
    public void Chosen_language_applies_to_screens_news_and_offers_and_survives_a_restart() => Script.Run("""
        veteran
        tap Shop
        find 3 of 3 left
        home
        chest Silver
        tap Header/Settings
        tap Language/Change
        tap Tiếng Việt
        wait Đã đổi ngôn ngữ.
        wait Header/Cài đặt
        home
        wait LiveEvent/Còn *
        wait Header/1.400
        wait ChestSlots/Đấu trường 4
        tap Tin tức
        find Hãy chừa một ô trống
        tap Cửa hàng
        wait Đoàn Buôn Thạch Anh
        find Còn 3/3
        find Offers/Còn * ngày
        restart
        tap Cửa hàng
        wait Đoàn Buôn Thạch Anh
        """, new PlayOptions { Pictures = false });

    [Fact]
    public void Card_descriptions_in_a_battle_use_the_new_language() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.Tap("MainScreen/Deck").Tap("Collection/Warrior").Tap("CardInfo/Button").Wait("A reliable fighter*").Home();
        play.Speak("vi_VN").Battle("Forest", "SpawnUnit_Warrior", "idle");
        var casting = BattleSpellcastingController.Instance!;
        play.Until(() => casting.BattleDeckEntry!.DraggingIsEnabled, "the hand").Step(1)
            .Move(VisibleGui.MiddleOf(casting.CardInHandList.Cards[0])).Step(1);
        Assert.Matches(@"^Đấu sĩ đáng tin cậy(.|\n)*Cận\schiến", casting.CardInHandDescriptionHint!.Label!.Text);
        Assert.Empty(UntranslatedTexts.Find());
    });

    [Fact]
    public void Language_is_downloaded_and_an_invalid_file_is_not_stored() => FreshProgram.Run(() =>
    {
        var thai = "<html>Log in to our hotspot</html>"u8.ToArray();
        using var play = Play.StartVeteran(new PlayOptions
        {
            Pictures = false,
            AtServer = options =>
                options with { LooseContent = path => path.EndsWith("th_TH.zip") ? thai : options.LooseContent!(path) },
        });
        bool Choose(LanguageInfo language)
        {
            bool? succeeded = null;
            LanguageModel.Instance.Subscribe(
                LanguageModel.LanguageChangingFinished,
                args => succeeded = ((NLocalization.LanguageChangedEventArgs)args).Success);
            LanguageModel.Instance.ChangeLanguage(language);
            play.Until(() => succeeded != null, "the change to end");
            return succeeded!.Value;
        }

        var english = (NLocalization.Get(Translated), NLocalization.Get(Untranslated));
        Assert.Equal(LanguageInfo.AmericanEnglish, NLocalization.Instance.CurrentLanguage.LanguageInfo);
        Assert.False(Choose(LanguageInfo.Thai));
        Assert.Equal(english.Item1, NLocalization.Get(Translated));

        thai = BundleWriter.Write([("any name", Encoding.UTF8.GetBytes($"{Translated}=ออก\n{Untranslated}="))]);
        Assert.True(Choose(LanguageInfo.Thai));
        Assert.Equal(("ออก", english.Item2), (NLocalization.Get(Translated), NLocalization.Get(Untranslated)));
        Assert.Equal(english.Item1, NLocalization.Get(Translated, fromDefaultLocale: true));
    });
}
