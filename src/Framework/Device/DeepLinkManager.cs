namespace Gloamcraft.Framework;

/// <summary>How the program came to be opened: by a link, or by a notification. It also passes push messages on.</summary>
public class DeepLinkManager : GenericSceneSingleton<DeepLinkManager>
{
    private const string ViralIdKey = "viral_id";
    private const string Unknown = "unknown";

    private readonly List<Action<string>> onReceiveRemoteNotificationActions = [];
    private string? path;

    // The campaign that the link belongs to.
    public string? Source { get; private set; }
    public string? Medium { get; private set; }
    public string? Campaign { get; private set; }
    public string? ViralId { get; private set; }

    /// <summary>Keys in lower case. None when a key comes twice.</summary>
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

    /// <summary>Where the player wants to go, once.</summary>
    public string? GetAndClearPath()
    {
        var wanted = path;
        path = null;
        return wanted;
    }

    public void SetPath(string? value) => path = value;

    public void CleanUtmValues() => Source = Medium = Campaign = null;

    /// <summary>The plug-in calls it by name. What is no link changes nothing.</summary>
    public void OnGetDeepLinkComplete(string url)
    {
        // The name of a file passes for an absolute address, too.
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

    /// <summary>The plug-in calls it by name.</summary>
    public void OnDidReceiveRemoteNotification(string data)
    {
        // By index: an action may register another.
        for (var i = 0; i < onReceiveRemoteNotificationActions.Count; i++)
            onReceiveRemoteNotificationActions[i](data);
    }

    protected override void Init()
    {
        if (!NAndroidJavaClass.IsAndroidBuild)
            return;
        OnEnteredForeground();
        // Before those who act on the path.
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
