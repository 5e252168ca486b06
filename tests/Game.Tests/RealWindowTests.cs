using System.Diagnostics;
using System.IO;
using System.Linq;
using Gloamcraft.Platform;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests a visible window with input from the display.</summary>
[Collection(nameof(Serial))]
public sealed class RealWindowTests
{
    [VirtualScreenFact]
    public void Short_clicks_keys_and_wheel_notches_are_not_lost_at_a_low_frame_rate()
    {
        var seen = FreshProgram.Run(() =>
        {
            var data = Directory.CreateTempSubdirectory("window-");
            Counter? counter = null;
            Host.Run(new HostOptions
            {
                Title = nameof(RealWindowTests),
                Width = 640,
                Height = 400,
                FirstScene = "",
                DataFolder = data.FullName,
            }, () =>
            {
                Clock.TargetFrameRate = 25;
                counter = new SceneObject("Counter").AddComponent<Counter>();
            });
            data.Delete(recursive: true);
            return (counter!.Clicks, counter.Notches, counter.Text);
        });
        Assert.Equal((20, 20, "ab\bc"), seen);
    }

    [DisplayTheory]
    [InlineData(true, "already running")]
    [InlineData(false, "is damaged")]
    public void Failed_start_shows_the_reason_in_a_window_and_changes_no_files(bool isSecond, string reason)
    {
        var data = Directory.CreateTempSubdirectory("refused-").FullName;
        string[] files = [Path.Combine(data, "server.db"), Path.Combine(data, isSecond ? "preferences.json" : "device-id")];
        Array.ForEach(files, file => File.WriteAllText(file, "spoilt"));
        using var first = isSecond ? DataFolder.Claim(data) : null;

        Assert.Contains(reason, FreshProgram.Run(() => ReadErrorMessage("--data", data)));

        Assert.All(files, file => Assert.Equal("spoilt", File.ReadAllText(file)));
        Directory.Delete(data, recursive: true);
    }

    [DisplayFact]
    public void Data_folder_that_cannot_be_written_is_reported_in_a_window() => Assert.Contains(
        "data folder '/dev/null/gloamcraft'",
        FreshProgram.Run(() =>
        {
            Environment.SetEnvironmentVariable("XDG_DATA_HOME", "/dev/null");
            return ReadErrorMessage();
        }));

    [DisplayFact]
    public void Window_larger_than_the_display_is_shrunk()
    {
        var size = FreshProgram.Run(() =>
        {
            var data = Directory.CreateTempSubdirectory("window-");
            Measure? measure = null;
            Host.Run(
                new HostOptions { Width = 8000, Height = 5000, FirstScene = "", DataFolder = data.FullName },
                () => measure = new SceneObject("Measure").AddComponent<Measure>());
            data.Delete(recursive: true);
            return (measure!.Width, measure.Height);
        });
        Assert.InRange(size.Width, 1, 7999);
        Assert.InRange(size.Height, 1, 4999);
    }

    [VirtualScreenFact]
    public void Window_fits_a_scaled_display_and_keeps_its_size_after_full_screen()
    {
        static int[] Open(int width, int height) => FreshProgram.Run(() =>
        {
            var data = Directory.CreateTempSubdirectory("window-");
            using var display = new OwnDisplay("1280x720", dotsPerInch: 192);
            FullScreenToggler? toggler = null;
            Host.Run(
                new HostOptions { Width = width, Height = height, FirstScene = "", DataFolder = data.FullName },
                () => toggler = new SceneObject("FullScreenToggler").AddComponent<FullScreenToggler>());
            data.Delete(recursive: true);
            return toggler!.Sizes.ToArray();
        });

        // With a scale of 2, the window is twice as large as requested.
        Assert.Equal([1000, 600, 1280, 720, 1000, 600, 1280, 720, 1280, 720, 700, 400], Open(500, 300));
        // Without a window manager it isn't maximised, and leaves room for a title bar.
        Assert.Equal([1280, 680], Open(1000, 500)[..2]);
    }

    /// <summary>Switches to full screen and back twice. The second time, the window is resized in full screen.</summary>
    private sealed class FullScreenToggler : Component
    {
        public List<int> Sizes { get; } = [];

        protected override void EngineUpdate()
        {
            if (Clock.Frame % 20 != 0)
                return;
            Sizes.AddRange([Window.PixelWidth, Window.PixelHeight]);
            if (Sizes.Count == 8)
                Window.Resize(700, 400);
            else
                Window.IsFullScreen = !Window.IsFullScreen;
            if (Sizes.Count == 12)
                Host.Quit();
        }
    }

    private static string ReadErrorMessage(params string[] options)
    {
        Reader? reader = null;
        Host.Log += (_, line, _) =>
            reader ??= line.Contains("First picture") ? new SceneObject("Reader").AddComponent<Reader>() : null;
        Assert.Equal(1, CommandLine.Run([.. options, "--screen", "640x400"]));
        return reader!.Message;
    }

    private sealed class Reader : Component
    {
        public string Message { get; private set; } = "";

        protected override void EngineUpdate()
        {
            if (PopupManager.Instance.TopPopupAddon is AlertPopup alert)
                Message = alert.MessageLabel.Label!.Text!;
            if (Message != "" || Clock.Frame > 100)
                Host.Quit();
        }
    }

    [VirtualScreenFact]
    public void F11_and_Alt_Enter_toggle_full_screen_and_the_next_start_keeps_it()
    {
        var data = Directory.CreateTempSubdirectory("window-").FullName;
        bool IsLargeAfter(string keys) => FreshProgram.Run(() =>
        {
            KeyPresser? presser = null;
            Host.Run(
                new HostOptions
                {
                    Title = nameof(RealWindowTests),
                    Width = 640,
                    Height = 400,
                    FirstScene = "",
                    DataFolder = data,
                },
                () => (presser = new SceneObject("KeyPresser").AddComponent<KeyPresser>()).Keys = keys);
            return presser!.IsLarge;
        });
        Assert.Equal([true, true, false, false], new[] { "F11", "", "alt+Return", "" }.Select(IsLargeAfter));
        Directory.Delete(data, recursive: true);
    }

    private sealed class KeyPresser : Component
    {
        private bool wasFull;

        public string Keys { get; set; } = "";
        public bool IsLarge { get; private set; }

        protected override void EngineStart()
        {
            wasFull = Window.IsFullScreen;
            if (Keys != "")
            {
                Process.Start("xdotool", $"windowfocus --sync {WindowFinder.Find(nameof(RealWindowTests))} key --window 0 {Keys}")
                    .Dispose();
            }
        }

        protected override void EngineUpdate()
        {
            IsLarge = Window.Width > 640;
            var hasArrived = IsLarge == Window.IsFullScreen && (Keys == "" || Window.IsFullScreen != wasFull);
            if (hasArrived && Clock.Frame > 20 || Clock.GameTime > 60)
                Host.Quit();
        }
    }

    private sealed class Measure : Component
    {
        public int Width { get; private set; }
        public int Height { get; private set; }

        protected override void EngineUpdate()
        {
            Width = Window.Width;
            Height = Window.Height;
            if (Clock.Frame > 20)
                Host.Quit();
        }
    }

    private sealed class Counter : Component
    {
        private const string Actions =
            "click --repeat 20 --delay 1 1 click --repeat 20 --delay 1 5 key --delay 1 --window 0 a b BackSpace c Escape";

        public int Clicks { get; private set; }
        public int Notches { get; private set; }
        public string Text { get; private set; } = "";

        protected override void EngineStart()
        {
            var window = WindowFinder.Find(nameof(RealWindowTests));
            Process.Start("xdotool", $"windowfocus --sync {window} mousemove --window {window} 100 100 {Actions}").Dispose();
        }

        protected override void EngineUpdate()
        {
            Clicks += Input.WentUp(0) ? 1 : 0;
            Text += Input.TypedText;
            foreach (var happened in Input.Events)
                Notches += happened.Type == GuiEventType.ScrollWheel ? 1 : 0;
            if (Input.IsKeyHeld(KeyCode.Escape) || Clock.GameTime > 60)
                Host.Quit();
        }
    }
}
