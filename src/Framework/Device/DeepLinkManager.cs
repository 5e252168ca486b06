namespace Gloamcraft.Framework;

/// <summary>Knows how the program was opened, by a link or by a notification, and forwards push messages.</summary>
public class DeepLinkManager : GenericSceneSingleton<DeepLinkManager>
{
    private const string ViralIdKey = "viral_id";
    private const string Unknown = "unknown";

    private readonly List<Action<string>> onReceiveRemoteNotificationActions = [];
    private string? path;

    // The marketing campaign of the link.
    public string? Source { get; private set; }
    public string? Medium { get; private set; }
    public string? Campaign { get; private set; }
    public string? ViralId { get; private set; }

    /// <summary>Returns the parameters with lower-case keys, or null when a key occurs twice.</summary>
    public static Dictionary<string, string>? ParseQueryString(string? query)
    {
        var values = new Dictionary<string, string>();
        if (string.IsNullOrWhiteSpace(query))
            return values;
        foreach (var piece in (query[0] == '?' ? query[1..] : query).Split('&'))
        {
            var parts = piece.Split('=');
            var value = parts.Length == 2 ? Uri.UnescapeDataString(parts[1]).Replace('+', ' ') : "";
            if (!values.TryAdd(parts[0].ToLowerInvariant(), value))
                return null;
        }
        return values;
    }

    /// <summary>Returns the path that the link asks for, and clears it.</summary>
    public string? GetAndClearPath()
    {
        var wanted = path;
        path = null;
        return wanted;
    }

    public void SetPath(string? value) => path = value;

    public void CleanUtmValues() => Source = Medium = Campaign = null;

    /// <summary>The plug-in calls this method by name. Texts that are not links are ignored.</summary>
    public void OnGetDeepLinkComplete(string url)
    {
        // A file path also counts as an absolute address.
        if (!Uri.TryCreate(url, UriKind.Absolute, out var link) || link.IsFile)
            return;
        path = link.Segments is [var root, var first, ..] ? link.Host + root + first : link.Host;
        if (ParseQueryString(link.Query) is not { } values)
            return;
        Source = values.GetValueOrDefault("utm_source", Unknown);
        Medium = values.GetValueOrDefault("utm_medium", Unknown);
        Campaign = values.GetValueOrDefault("utm_campaign", Unknown);
        ViralId = values.GetValueOrDefault(ViralIdKey);
        if (Source == Unknown && Medium == Unknown && Campaign == Unknown)
            CleanUtmValues();
    }

    public void RegisterActionForRemoteNotification(Action<string> action) => onReceiveRemoteNotificationActions.Add(action);

    public void UnregisterActionForRemoteNotification(Action<string> action) => onReceiveRemoteNotificationActions.Remove(action);

    /// <summary>The plug-in calls this method by name.</summary>
    public void OnDidReceiveRemoteNotification(string data)
    {
        // A for loop is used because an action may register another one.
        for (var i = 0; i < onReceiveRemoteNotificationActions.Count; i++)
            onReceiveRemoteNotificationActions[i](data);
    }

    protected override void Init()
    {
        if (!NAndroidJavaClass.IsAndroidBuild)
            return;
        OnEnteredForeground();
        // This must run before the subscribers that read the path.
        NEngineEvents.ApplicationEnteredForegroundDelegate.Subscribe(-1, OnEnteredForeground);
        Window.MinimisedChanged += OnMinimisedChanged;
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        NEngineEvents.ApplicationEnteredForeground -= OnEnteredForeground;
        Window.MinimisedChanged -= OnMinimisedChanged;
    }

    private void OnMinimisedChanged()
    {
        if (!Window.IsMinimised)
            OnEnteredForeground();
    }

    private void OnEnteredForeground() => path = NAndroidJavaObject
        .GetSingletonInstanceSafe(DeepLinkController.Name, nameof(DeepLinkController.GetInstance))
        .CallSafe<string>(nameof(DeepLinkController.GetActivationPath));
}
