using System.Diagnostics;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Tmds.DBus.Protocol;

namespace Gloamcraft.Platform.Tests;

/// <summary>Tests notifications with a separate D-Bus and a simulated desktop that records them.</summary>
public sealed class DesktopNotificationTests
{
    private const string Service = "org.freedesktop.Notifications";

    /// <summary>Skips the test if there is no D-Bus. In that case, no desktop could show notifications either.</summary>
    private sealed class BusFactAttribute : FactAttribute
    {
        public BusFactAttribute() => Skip = (Environment.GetEnvironmentVariable("PATH") ?? "").Split(':')
            .Any(folder => System.IO.File.Exists(folder + "/dbus-daemon")) ? null : "There is no dbus-daemon here.";
    }

    private sealed class RecordingDesktop : IPathMethodHandler
    {
        public List<string> Calls { get; } = [];
        public string Path => "/org/freedesktop/Notifications";
        public bool HandlesChildPaths => false;

        /// <summary>
        /// Connects on another thread. The connection would receive nothing while the test sleeps in a continuation.
        /// </summary>
        public DBusConnection Join(string address) => Task.Run(async () =>
        {
            var bus = new DBusConnection(address);
            await bus.ConnectAsync();
            bus.AddMethodHandler(this);
            await bus.RequestNameAsync(Service, RequestNameOptions.None);
            return bus;
        }).GetAwaiter().GetResult();

        public ValueTask HandleMethodAsync(MethodContext context)
        {
            var reader = context.Request.GetBodyReader();
            var isNote = context.Request.MemberAsString == "Notify";
            var call = isNote
                ? string.Join('|', reader.ReadString(), reader.ReadUInt32(), reader.ReadString(), reader.ReadString(),
                    reader.ReadString())
                : $"{context.Request.MemberAsString} {reader.ReadUInt32()}";
            using var reply = context.CreateReplyWriter(isNote ? "u" : "");
            if (isNote)
                reply.WriteUInt32(7);
            context.Reply(reply.CreateMessage());
            lock (Calls)
                Calls.Add(call);
            return default;
        }

        public void Click(DBusConnection bus, uint number)
        {
            using var signal = bus.GetMessageWriter();
            signal.WriteSignalHeader(null, Path, Service, "ActionInvoked", "us");
            signal.WriteUInt32(number);
            signal.WriteString("default");
            bus.TrySendMessage(signal.CreateMessage());
        }
    }

    [BusFact]
    public void Due_notifications_are_shown_while_minimised_and_a_click_restores_the_window()
    {
        using var daemon = Process.Start(new ProcessStartInfo("dbus-daemon", ["--session", "--nofork", "--print-address=1"])
        {
            RedirectStandardOutput = true,
        })!;
        try
        {
            var address = daemon.StandardOutput.ReadLine()!;
            var desktop = new RecordingDesktop();
            using var bus = desktop.Join(address);
            using var stage = new Stage();
            var notes = new DesktopNotifications(address);
            var before = Services.LocalNotifications;
            Services.LocalNotifications = notes;
            void StepUntil(Func<bool> isSo)
            {
                for (var watch = Stopwatch.StartNew(); !isSo(); Thread.Sleep(10))
                {
                    Assert.True(watch.ElapsedMilliseconds < Hang.Limit, string.Join('\n', desktop.Calls));
                    stage.Step();
                }
            }

            notes.Schedule(new LocalNotification(
                1, "A chest is ready", "See what is inside!", Clock.UtcNow.AddSeconds(60), "MainScreen"));
            notes.Schedule(new LocalNotification(2, "Later", "", Clock.UtcNow.AddDays(2)));
            Window.IsMinimised = true;
            stage.Step(50);
            Assert.Equal(2, notes.Scheduled.Count);
            stage.Step(20);
            StepUntil(() => desktop.Calls.Count > 0);
            Assert.Equal([2], notes.Scheduled.Select(note => note.Id));

            // Click another program's notification first, and then this one.
            desktop.Click(bus, 6);
            desktop.Click(bus, 7);
            StepUntil(() => !Window.IsMinimised);
            notes.CancelAll();
            StepUntil(() => desktop.Calls.Count > 1);
            Assert.Equal(("MainScreen", null), (notes.TakeOpenedScreen(), notes.TakeOpenedScreen()));

            Assert.Equal(
                [$"{Host.Options.Title}|0|applications-games|A chest is ready|See what is inside!", "CloseNotification 7"],
                desktop.Calls);
            Services.LocalNotifications = before;
        }
        finally
        {
            Window.IsMinimised = false;
            daemon.Kill();
        }
    }
}
