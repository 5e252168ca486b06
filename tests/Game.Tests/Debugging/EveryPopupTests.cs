using System.Linq;
using Gloamcraft.Client;

namespace Gloamcraft.Game.Tests;

public sealed class EveryPopupTests
{
    [Theory]
    [InlineData(1024, 768)]
    [InlineData(1280, 800)]
    [InlineData(1422, 800)]
    [InlineData(1920, 820)]
    public void Every_text_fits_in_every_language(int width, int height) => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(
            new PlayOptions { Cheats = true, Pictures = false, Width = width, Height = height }).Collected(seed: 4);
        var flaws = string.Join('\n', play.TourGallery(_ => { }).Concat(play.Speak("vi_VN").TourGallery(_ => { })));
        Assert.True(flaws == "", flaws);
    });

    [Fact]
    public void Every_text_still_fits_after_the_window_was_made_narrower() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Cheats = true, Pictures = false });
        play.TourGallery(_ => { });
        var flaws = string.Join('\n', play.ResizeWindow(1280, 800).TourGallery(_ => { }));
        Assert.True(flaws == "", flaws);
    });

    /// <summary>Checks the layout again after another popup was opened on top, because that updates all layouts.</summary>
    [Fact]
    public void Every_popup_is_centred_and_fits_on_a_narrow_screen() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Cheats = true, Pictures = false, Width = 1024, Height = 768 });
        var displaced = new List<string>();
        // Open all popups in one run: the first one of a run is laid out more often, which could hide a fault.
        foreach (var show in Gallery.InTheMenu)
        {
            show();
            play.Until(() => PopupManager.Instance.IsAnyPopupOpened, "a popup").Step(1);
            if (PopupManager.Instance.TopPopupAddon is not { } popup)
                continue;
            AlertPopup.Show("Over it");
            play.Step(0.5);
            PopupManager.Instance.TopPopupAddon!.Close(forceClose: true);
            play.Step(0.5);
            // The popup at a battle's end is not centred, because it shows the rewards beside the winner.
            var frames = VisibleGui.Components()
                .Where(part => part.Sprite?.SpriteName == "ui_popup" && popup is not BattleEndedPopup);
            if (frames.MaxBy(frame => frame.Width) is { } widest)
            {
                var left = VisibleGui.PointIn(widest, 0, 0).x;
                var right = VisibleGui.PointIn(widest, 1, 0).x;
                if (left < -1 || right > 1025 || Math.Abs(left + right - 1024) > 16)
                    displaced.Add($"{popup.GetType().Name}: {left:0} to {right:0}");
            }
            play.Cleared();
        }
        Assert.True(displaced.Count == 0, string.Join('\n', displaced));
    });

    /// <summary>Opens every popup. Any logged error, including a missing text, sprite or sound, fails the test.</summary>
    [Fact]
    public void Every_popup_opens_and_no_picture_is_much_larger_than_shown() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Cheats = true, Pictures = false });
        var opened = new HashSet<Type>();
        var pictures = new PictureUses();
        play.Framed += () =>
            opened.UnionWith(PopupManager.Instance.OpenedPopups.Select(popup => popup.GetComponent<Popup>()!.GetType()));
        void Open(Action show)
        {
            show();
            // Note the popups at once, because the next tick of a battle closes some of them.
            opened.UnionWith(Platform.SceneObject.FindComponents<Popup>().Select(popup => popup.GetType()));
            play.Until(() => PopupManager.Instance.IsAnyPopupOpened, "a popup").Step(1);
            pictures.Note();
            play.Cleared();
        }

        Gallery.InTheMenu.ToList().ForEach(Open);
        play.GiveRewards("Divine_11_HolySpear:2,Void_Small:3").Reveal().FoundGuild("Testers");
        Gallery.InAGuild.ToList().ForEach(Open);
        LiveEventModel.Instance.StartEvent(null);
        play.Until(() => LiveEventModel.Instance.IsActive, "the event to begin");
        Open(() => LiveEventScreen.Show());
        foreach (var tab in (string[])["Shop", "Guilds", "Quests", "News"])
        {
            play.Home().Tap("Navigation/" + tab).Step(2);
            pictures.Note();
        }
        play.Home().Tap("Battle").Step(2);
        pictures.Note();
        play.BattleStarted();
        pictures.Note();
        Gallery.InABattle.ToList().ForEach(Open);

        var kinds = typeof(ClientProgram).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Popup)) && !type.IsAbstract);
        var unopened = string.Join(' ', kinds.Where(kind => !opened.Any(kind.IsAssignableFrom)).Select(kind => kind.Name));
        Assert.True(unopened == "", unopened);
        Assert.True(!pictures.Oversized.Any(), string.Join('\n', pictures.Oversized));
    });
}
