using System.IO;
using System.Linq;
using Gloamcraft.Client;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests code that no screen and no command uses, so that no other test would find its faults.</summary>
public sealed class UnusedToolsTests
{
    [Fact]
    public void Unused_pictures_and_effects_have_their_content() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).Wait("Battle");
        Assert.Same(ArenaUtil.GetArenaBackground(2), ArenaUtil.GetArenaBackgroundMaterial(2)!.MainTexture);
        Assert.All(
            [LiveEventUtil.EventBackground(""), LiveEventUtil.EventBanner(null), LiveEventUtil.EventButton("")!.Texture],
            Assert.NotNull);

        var reveal = OrbOpeningPopup.CreatePopup([Server.Rewards.Cards(Battle.SpellType.Lightning, 1)], default, null);
        reveal.StartAnimations(null, "UI_SPELLUNLOCK_SEQUENCE_CARDS_APPEAR");
        var flash = reveal.Transform.Find("Vignette")!.GetComponent<NComponent>()!;
        play.Step(1);
        Assert.True(CurrencyGroup.ChestOpening);
        Assert.False(flash.Visible);
        reveal.AnimateVignetteEffect(new Vector2(700, 400));
        play.Step(0.2);
        Assert.True(flash is { Visible: true, Alpha: > 0 and < 1 });
        play.Until(() => !flash.Visible, "the flash to end");

        EditDeckController.FadeInOverlay(flash);
        play.Until(() => flash is { Visible: true, Alpha: 1 }, "the overlay");
        EditDeckController.FadeOutCards(flash);
        play.Step(0.5);
        Assert.Equal(0.3f, flash.Alpha, 0.001f);
        EditDeckController.FadeOutOverlay(flash);
        play.Until(() => !flash.Visible, "the overlay to go");
    });

    [Fact]
    public void Unused_debug_tools_work() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).Wait("Battle");
        DebugButtonList.UnlockRandomCard();
        play.Wait("* unlocked!");
        Assert.IsType<NullReferenceException>(Assert.Throws<Exception>(DebugButtonList.HandledExc).InnerException);

        const string Pattern = "https://example.org/{0}/sounds";
        foreach (var version in (int[])[5, 7])
            NCache.WriteURL([1], ContentPaths.WithVersion(Pattern, version), version);
        Assert.Equal(["5", "7"], DownloadManager.GetAllAssetBundleDirectories(Pattern).Select(Path.GetFileName).Order());
        bool IsCached(int version) => DownloadManager.IsBundleCached(ContentPaths.WithVersion(Pattern, version), version);
        DownloadManager.Instance.CacheBundle(Pattern, 7, _ => { });
        Assert.Equal((false, true), (IsCached(5), IsCached(7)));
        ApplicationStarterZL.InitializeAudioDebug();
        Assert.False(IsCached(7));
    });
}
