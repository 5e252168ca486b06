namespace Gloamcraft.Framework;

/// <summary>
/// Shows short messages one after the other. They disappear after a time or at the next click. A message that responds to a click
/// appears next to the clicked component, and others near the bottom of the screen. Messages may be sent from any thread.
/// </summary>
public partial class Toaster : GenericSceneSingleton<Toaster>
{
    private const double SecondsPerCharacter = 0.08;
    private const double ShortestDuration = 2;
    private const double LongestDuration = 7;

    /// <summary>This object is also the lock for all access to the waiting and the current message.</summary>
    private readonly Queue<ToastMessage> messages = new();
    private readonly HashSet<string> uniqueMessages = [];

    /// <summary>The visible message. It is null after the message has faded out.</summary>
    private ToastMessage? currentMessage;

    public static bool IsShowing => PeekInstance is { currentMessage: not null };

    /// <summary>Shows a message. Blank messages and those that are already waiting or visible are ignored.</summary>
    public static void Toast(string? text)
    {
        if (PeekInstance is { } toaster)
            toaster.ToastImpl(text);
        else
            // The instance can only be created on the main thread.
            MainThreadInvoker.Invoke(() => Instance.ToastImpl(text));
    }

    public static void ToastLocalized(string key, params string[] parameters) => Toast(NLocalization.Get(key, parameters));

    public static double CalculateDurationForMessage(string? text) =>
        Math.Clamp((text?.Length ?? 0) * SecondsPerCharacter, ShortestDuration, LongestDuration);

    public void ToastImpl(string? text)
    {
        if (string.IsNullOrWhiteSpace(text))
            return;
        lock (messages)
        {
            if (text != currentMessage?.Text && uniqueMessages.Add(text))
                messages.Enqueue(new ToastMessage(text, CameraEventManager.Clicked));
        }
    }

    protected override void EngineUpdate()
    {
        ForgetLostToast();
        ShowNextMessageIfNeeded();
    }

    private void ShowNextMessageIfNeeded()
    {
        ToastMessage? next = null;
        lock (messages)
        {
            if (currentMessage == null && messages.TryDequeue(out next))
            {
                currentMessage = next;
                uniqueMessages.Remove(next.Text);
            }
        }
        if (next != null)
            Show(next);
    }

    private void ForgetCurrentMessage()
    {
        lock (messages)
            currentMessage = null;
    }
}
