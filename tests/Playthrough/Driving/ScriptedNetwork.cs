/*
 * Answers social network calls in memory and invokes each callback before the call returns.
 * Logins, queries, posts and requests all go through Reply, which logs the call and then takes the
 * next planned answer or builds the usual one. Login state and permissions change only with the
 * usual answer, so a planned one leaves both as they were.
 */
using System.Linq;
using System.Text.Json;

namespace Gloamcraft.Playthrough;

/// <summary>
/// A simulated social network with one signed-in member, who accepts everything. People's ids are their first names.
/// </summary>
public sealed class ScriptedNetwork(string member, params string[] friends) : ISocialNetwork
{
    /// <summary>
    /// LogOut keeps these, so "me/permissions" still lists them afterwards.
    /// </summary>
    private readonly HashSet<string> granted = [];

    public bool IsReady { get; set; } = true;
    public bool IsLoggedIn { get; set; }
    public string PlayerId => IsLoggedIn ? member : "";
    public string PlayerName => PlayerId;
    public string? AccessToken => IsLoggedIn ? "token" : null;
    public NetworkApp App { get; } = new("7", "apps.invalid", "gloam");

    /// <summary>The calls that it received, one per line.</summary>
    public List<string> Calls { get; } = [];

    /// <summary>Answers for the next calls, in place of the usual ones.</summary>
    public Queue<NetworkAnswer> Answers { get; } = new();

    /// <summary>Completes the initialisation that is in progress.</summary>
    public Action? BecomeReady { get; private set; }

    /// <summary>
    /// Profiles carry this as third_party_id and ScriptedCircle enrols members with it, so both
    /// sides must derive it here.
    /// </summary>
    public static string ProofOf(string id) => $"proof of {id}";

    public static NetworkAnswer Failure => new(null, "refused");

    /// <summary>
    /// The callback waits until someone invokes BecomeReady. IsReady is not reset here, so set it
    /// to false first to observe the waiting state.
    /// </summary>
    public void Initialize(Action done) => BecomeReady = () =>
    {
        IsReady = true;
        done();
    };

    public void LogIn(IReadOnlyList<string> permissions, bool toPublish, Action<NetworkAnswer> answer) =>
        answer(Reply($"{(toPublish ? "publish" : "read")} {string.Join(',', permissions)}", () =>
        {
            granted.UnionWith(permissions);
            return IsLoggedIn = true;
        }));

    public void LogOut() => IsLoggedIn = false;

    /// <summary>
    /// Only the part before "?" selects the answer: "Ada/?fields=id" yields the profile of "Ada",
    /// while Calls keeps the whole query.
    /// </summary>
    public void Get(string query, Action<NetworkAnswer> answer) => answer(Reply(query, () => query.Split('?')[0] switch
    {
        "me/permissions" => new { data = granted.Select(permission => new { permission, status = "granted" }) },
        "me/friends" => new { data = friends.Select(PublicProfile) },
        var path => PublicProfile(path.TrimEnd('/')),
    }));

    public void Post(string path, IReadOnlyDictionary<string, string> form, Action<NetworkAnswer> answer) =>
        answer(Reply($"{path} {string.Join(' ', form.Select(entry => $"{entry.Key}={entry.Value}"))}", () => true));

    public void Request(AppRequest request, Action<NetworkAnswer> answer) =>
        answer(Reply($"to {string.Join(',', request.Addressees)} {request.ObjectId} {request.Data}", () => true));

    /// <summary>
    /// Bypasses Reply, so it uses up no planned answer.
    /// </summary>
    public void CompleteAchievement(string id) => Calls.Add($"achieved {id}");

    private static object PublicProfile(string id) =>
        new { id, name = $"{id} Moss", first_name = id, third_party_id = ProofOf(id) };

    /// <summary>
    /// The usual answer is a delegate because its side effects must not happen when a planned
    /// answer replaces it.
    /// </summary>
    private NetworkAnswer Reply(string call, Func<object> usual)
    {
        Calls.Add(call);
        return Answers.TryDequeue(out var planned) ? planned : new NetworkAnswer(JsonSerializer.Serialize(usual()));
    }
}
