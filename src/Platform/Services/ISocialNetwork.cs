namespace Gloamcraft.Platform;

/// <summary>A network of people, which also knows the player's friends and takes posts. It answers on the main thread.</summary>
public interface ISocialNetwork : IPlayerNetwork
{
    /// <summary>How the network knows this game.</summary>
    NetworkApp App { get; }

    /// <summary>None while nobody is logged in. It never goes into a log.</summary>
    string? AccessToken { get; }

    /// <summary>Makes it <see cref="IPlayerNetwork.IsReady"/>.</summary>
    void Initialize(Action done);

    /// <summary>Permissions to read and to publish cannot be asked for together.</summary>
    void LogIn(IReadOnlyList<string> permissions, bool toPublish, Action<NetworkAnswer> answer);

    void IPlayerNetwork.LogIn(Action<bool> answer) => LogIn([], false, result => answer(!result.HasFailed));

    /// <param name="query">A path in the network's graph, with its query part.</param>
    void Get(string query, Action<NetworkAnswer> answer);

    void Post(string path, IReadOnlyDictionary<string, string> form, Action<NetworkAnswer> answer);

    /// <summary>Opens the network's own dialog, in which the player sends it.</summary>
    void Request(AppRequest request, Action<NetworkAnswer> answer);
}

/// <param name="Host">Where the network shows its games.</param>
/// <param name="Namespace">Stands before the names of the game's actions in the graph.</param>
public sealed record NetworkApp(string Id, string Host, string Namespace);

/// <param name="Text">JSON.</param>
public readonly record struct NetworkAnswer(string? Text, string? Error = null)
{
    /// <summary>The player has thought better of it.</summary>
    public static NetworkAnswer Cancelled { get; } = new(null, "The player has cancelled it.") { IsCancelled = true };

    /// <summary>Also when it was cancelled.</summary>
    public bool HasFailed => !string.IsNullOrEmpty(Error);

    public bool IsCancelled { get; private init; }
}

/// <param name="ObjectId">What is sent along; none for an invitation.</param>
public sealed record AppRequest(
    string? Message, IReadOnlyList<string> Addressees, string Data, string? Title, string? ObjectId = null);

/// <summary>Ready at once, and refuses everything.</summary>
internal sealed class ClosedSocialNetwork : ISocialNetwork
{
    private static readonly NetworkAnswer Refusal = new(null, "There is no social network on this device.");

    public bool IsOffered => false;
    public bool IsReady => true;
    public bool IsLoggedIn => false;
    public NetworkApp App { get; } = new("", "", "");
    public string? AccessToken => null;

    public void Initialize(Action done) => done();

    public void LogIn(IReadOnlyList<string> permissions, bool toPublish, Action<NetworkAnswer> answer) => answer(Refusal);

    public void LogOut()
    {
    }

    public void Get(string query, Action<NetworkAnswer> answer) => answer(Refusal);

    public void Post(string path, IReadOnlyDictionary<string, string> form, Action<NetworkAnswer> answer) => answer(Refusal);

    public void Request(AppRequest request, Action<NetworkAnswer> answer) => answer(Refusal);
}
