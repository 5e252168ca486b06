using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Protocol;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests links, notifications and web pages in the whole program.</summary>
public sealed class DeviceTests
{
    [Theory]
    [InlineData("gloamcraft://shop/offers?viral_id=42", "shop/offers", "42")]
    [InlineData("::not a link/../%", null, null)]
    public void Deep_link_from_the_command_line_is_parsed(string link, string? path, string? viralId) => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false, Link = link });
        Assert.Equal((path, viralId), (DeepLinkManager.Instance.GetAndClearPath(), DeepLinkManager.Instance.ViralId));
    });

    [Fact]
    public void Leaving_the_game_schedules_the_right_notifications() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        var gift = FreeGiftModel.Instance;
        var chests = ChestModel.Instance;
        chests.AddNewChests([]);
        gift.ReduceTimer(48 * TimeUtils.MilisecondsInHour);
        Assert.Equal([4, 8, 9], Leave().Select(note => note.Id));

        var chest = new ChestInfo { slot = 1, state = ChestInfo.ChestState.ClosedChest };
        chests.AddNewChests([chest]);
        Assert.Equal([4, 6, 8, 9], Leave().Select(note => note.Id));

        chest.state = ChestInfo.ChestState.ReadyChest;
        gift.ReduceTimer(-100 * TimeUtils.MilisecondsInHour);
        var notes = Leave();
        Assert.Equal([1, 8, 9, 4], notes.Select(note => note.Id));
        Assert.Equal(48, (notes[1].Time - LoginModel.Instance.LogedInTime).TotalHours, 0.001);
        Assert.Equal(gift.RemainingTime.TotalSeconds, (notes[3].Time - NTime.UtcNow).TotalSeconds, 1.0);

        OptionalModulesSettingsZL.Instance!.DisableLocalNotification = true;
        Assert.Empty(Leave());
    });

    [Fact]
    public void Minimising_the_window_schedules_notifications_and_does_not_pause_the_game() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        Window.IsMinimised = true;
        play.Step(1);
        Assert.NotEmpty(Services.LocalNotifications.Scheduled);
        Assert.Equal(DateTime.MinValue, NEngineEvents.LastApplicationEnteredBackgroundTime);

        Window.IsMinimised = false;
        play.Step(1);
        Assert.Empty(Services.LocalNotifications.Scheduled);
    });

    [Fact]
    public void Clicking_a_notification_opens_its_screen() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Tap("Navigation/Shop").Gone("MainScreen/Battle");
        Services.LocalNotifications = new ClickedNotification();
        Window.IsMinimised = true;
        play.Step(1);
        Window.IsMinimised = false;
        play.Wait("MainScreen/Battle");
    });

    [Fact]
    public void Game_continues_however_a_web_page_is_closed() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        var web = new SceneObject("Web").AddComponent<WebViewController>();
        var pages = new RecordedPages();
        Services.Pages = pages;
        void GoesOn() => play.Until(() => !PopupManager.Instance.IsAnyPopupOpened && play.CanPress("Battle"), "the menu", 3);

        foreach (var address in new[] { "https://example.org/a", "https://example.org/a?b=c", "file:///bin/sh" })
        {
            web.Initialize(address, null);
            Assert.True(PopupManager.Instance.IsAnyPopupOpened);
            GoesOn();
        }
        Assert.Equal(
            ["https://example.org/a?language_code=en_US", "https://example.org/a?b=c&language_code=en_US"], pages.Opened);

        var view = new ScriptedView();
        Services.WebView = view;
        web.Initialize("https://example.org/slow", null);
        play.Step(1);
        web.Initialize("https://example.org/slower", null);
        play.Step(1).Tap("ClickDisablerPopup/Close");
        GoesOn();
        Assert.False(view.IsOpen);

        var messages = new List<string>();
        web.Initialize("https://example.org/survey", message => messages.Add(message.Path));
        play.Step(1);
        view.SendMessages();
        Assert.Equal(["done"], messages);
        Assert.False(play.Step(1).CanPress("Battle"));
        web.SceneObject.Destroy();
        GoesOn();
        Assert.False(view.IsOpen);
    });

    /// <summary>
    /// Sends the program to the background and returns the notifications that are scheduled then. All must be cancelled when it
    /// returns.
    /// </summary>
    private static List<LocalNotification> Leave()
    {
        NEngineEvents.TriggerApplicationEnteredBackground();
        var notes = Services.LocalNotifications.Scheduled.ToList();
        NEngineEvents.TriggerApplicationEnteredForeground();
        Assert.Empty(Services.LocalNotifications.Scheduled);
        return notes;
    }

    private sealed class ClickedNotification : ILocalNotifications
    {
        public IReadOnlyList<LocalNotification> Scheduled => [];

        public void Schedule(LocalNotification notification)
        {
        }

        public void CancelAll()
        {
        }

        public void ShowDue()
        {
        }

        public string TakeOpenedScreen() => "MainScreen";
    }

    private sealed class ScriptedView : IWebView
    {
        public event Action<string?>? LoadCompleted;
        public event Action<WebViewMessage>? MessageReceived;
        public event Action? Closed { add { } remove { } }

        public WebViewMargins Margins { get; set; }
        public bool IsOpen { get; private set; }

        public void Load(string address) => IsOpen = true;
        public void Show(float seconds) => Assert.True(IsOpen);
        public void Close() => IsOpen = false;

        public void SendMessages()
        {
            LoadCompleted?.Invoke(null);
            MessageReceived?.Invoke(new WebViewMessage("game://done", "game", "done", new Dictionary<string, string>()));
        }
    }
}
