using System.Threading.Tasks;
using Tmds.DBus.Protocol;

namespace Gloamcraft.Platform;

/// <summary>
/// Shows notifications on Linux desktops by their common D-Bus interface. On other systems it only stores them. A click on a
/// notification restores the window and opens the notification's screen.
/// </summary>
/// <param name="address">The address of the session bus, or null when there is none.</param>
internal sealed class DesktopNotifications(string? address) : ILocalNotifications
{
    private const string Service = "org.freedesktop.Notifications", Path = "/org/freedesktop/Notifications";
    private const string Clicked = "default", Icon = "applications-games";

    private readonly List<LocalNotification> scheduled = [];

    /// <summary>
    /// The screens of visible notifications, by the ids that the desktop has assigned. It is filled on other threads.
    /// </summary>
    private readonly Dictionary<uint, string> shown = [];

    private Task<DBusConnection?>? connection;
    private volatile string? clickedScreen;
    private string? openedScreen;

    public IReadOnlyList<LocalNotification> Scheduled => scheduled;

    public void Schedule(LocalNotification notification)
    {
        scheduled.RemoveAll(known => known.Id == notification.Id);
        scheduled.Add(notification);
    }

    public void CancelAll()
    {
        scheduled.Clear();
        lock (shown)
        {
            foreach (var number in shown.Keys)
                _ = Close(number);
            shown.Clear();
        }
    }

    public void ShowDue()
    {
        if (clickedScreen is { } screen)
        {
            openedScreen = screen;
            clickedScreen = null;
            Window.Restore();
        }
        foreach (var due in scheduled.FindAll(note => note.Time <= Clock.UtcNow))
        {
            scheduled.Remove(due);
            _ = Show(due);
        }
    }

    public string? TakeOpenedScreen()
    {
        var screen = openedScreen;
        openedScreen = null;
        return screen;
    }

    private async Task<DBusConnection?> Connect()
    {
        if (address == null)
            return null;
        var bus = new DBusConnection(address);
        await bus.ConnectAsync().ConfigureAwait(false);
        await bus.WatchSignalAsync(
            Service, Path, Service, "ActionInvoked",
            static (message, _) =>
            {
                var reader = message.GetBodyReader();
                return (Number: reader.ReadUInt32(), Action: reader.ReadString());
            },
            (Notification<(uint Number, string Action)> signal) =>
            {
                if (signal.HasValue)
                    OnAction(signal.Value.Number, signal.Value.Action);
            },
            ObserverFlags.None, false, null).ConfigureAwait(false);
        return bus;
    }

    private async Task Show(LocalNotification note)
    {
        try
        {
            connection ??= Connect();
            if (await connection.ConfigureAwait(false) is not { } bus)
                return;
            var number = await bus.CallMethodAsync(
                Notify(bus, note), static (message, _) => message.GetBodyReader().ReadUInt32(), null).ConfigureAwait(false);
            lock (shown)
                shown[number] = note.Screen;
        }
        catch (DBusExceptionBase error)
        {
            EngineLog.Info($"This desktop shows no notifications: {error.Message}");
        }
    }

    private static MessageBuffer Notify(DBusConnection bus, LocalNotification note)
    {
        using var call = bus.GetMessageWriter();
        call.WriteMethodCallHeader(Service, Path, Service, "Notify", "susssasa{sv}i", MessageFlags.None);
        call.WriteString(Host.Options.Title);
        call.WriteUInt32(0);
        call.WriteString(Icon);
        call.WriteString(note.Title);
        call.WriteString(note.Text);
        // The second text is a label, which no desktop displays for the default action.
        call.WriteArray(new[] { Clicked, "" });
        call.WriteDictionary(new Dictionary<string, VariantValue>());
        call.WriteInt32(-1);
        return call.CreateMessage();
    }

    private async Task Close(uint number)
    {
        try
        {
            if (connection == null || await connection.ConfigureAwait(false) is not { } bus)
                return;
            await bus.CallMethodAsync(Closing(bus, number)).ConfigureAwait(false);
        }
        catch (DBusExceptionBase)
        {
            // The notification has already been closed.
        }
    }

    private static MessageBuffer Closing(DBusConnection bus, uint number)
    {
        using var call = bus.GetMessageWriter();
        call.WriteMethodCallHeader(Service, Path, Service, "CloseNotification", "u", MessageFlags.None);
        call.WriteUInt32(number);
        return call.CreateMessage();
    }

    /// <summary>Handles clicks on notifications. It is also called for those of other programs.</summary>
    private void OnAction(uint number, string action)
    {
        lock (shown)
        {
            if (action == Clicked && shown.TryGetValue(number, out var screen))
                clickedScreen = screen;
        }
    }
}
