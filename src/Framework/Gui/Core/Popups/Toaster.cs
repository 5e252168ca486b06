namespace Gloamcraft.Framework;

/// <summary>
/// Short messages, one after the other, that go by themselves or with the next click. The answer to a click stands over what
/// was clicked, all others near the bottom of the screen. Any thread may send them.
/// </summary>
public partial class Toaster : GenericSceneSingleton<Toaster>
{
    private const double SecondsPerCharacter = 0.08;
    private const double ShortestDuration = 2;
    private const double LongestDuration = 7;

    /// <summary>Locked for every access to what waits and what shows.</summary>
    private readonly Queue<ToastMessage> messages = new();
    private readonly HashSet<string> uniqueMessages = [];

    /// <summary>From its way out of the queue until it has faded out.</summary>
    private ToastMessage? currentMessage;

    /// <summary>A blank message, or one that is already there, is ignored.</summary>
    public static void Toast(string? text)
    {
        if (PeekInstance is { } toaster)
            toaster.ToastImpl(text);
        else
            // Only the main thread may make the toaster.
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
