namespace Gloamcraft.Platform;

/// <summary>A social network with friends and posts. All callbacks run on the main thread.</summary>
public interface ISocialNetwork : IPlayerNetwork
{
    /// <summary>The registration of this game in the network.</summary>
    NetworkApp App { get; }

    /// <summary>Null while nobody is logged in. It must never be logged.</summary>
    string? AccessToken { get; }

    /// <summary>Prepares the network. <see cref="IPlayerNetwork.IsReady"/> is true afterwards.</summary>
    void Initialize(Action done);

    /// <summary>Permissions to read and to publish can't be requested together.</summary>
    void LogIn(IReadOnlyList<string> permissions, bool toPublish, Action<NetworkAnswer> answer);

    void IPlayerNetwork.LogIn(Action<bool> answer) => LogIn([], false, result => answer(!result.HasFailed));

    /// <param name="query">A path in the network's graph API with its query.</param>
    void Get(string query, Action<NetworkAnswer> answer);

    void Post(string path, IReadOnlyDictionary<string, string> form, Action<NetworkAnswer> answer);

    /// <summary>Opens the network's own dialog, in which the player can send the request.</summary>
    void Request(AppRequest request, Action<NetworkAnswer> answer);
}

/// <param name="Host">The address at which the network shows its games.</param>
/// <param name="Namespace">The prefix of the game's actions in the graph API.</param>
public sealed record NetworkApp(string Id, string Host, string Namespace);

/// <param name="Text">The response as JSON.</param>
public readonly record struct NetworkAnswer(string? Text, string? Error = null)
{
    /// <summary>Returned when the player has cancelled the operation.</summary>
    public static NetworkAnswer Cancelled { get; } = new(null, "The player has cancelled it.") { IsCancelled = true };

    /// <summary>Also true for a cancelled operation.</summary>
    public bool HasFailed => !string.IsNullOrEmpty(Error);

    public bool IsCancelled { get; private init; }
}

/// <param name="ObjectId">The object that is sent with the request. It is null for an invitation.</param>
public sealed record AppRequest(
    string? Message, IReadOnlyList<string> Addressees, string Data, string? Title, string? ObjectId = null);

/// <summary>A network that is ready immediately but refuses every operation.</summary>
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
