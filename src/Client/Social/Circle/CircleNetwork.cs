using System.Text.Json;
using System.Text.Json.Serialization;
using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// The friends network provided by the game's own servers. It replaces the large social networks, which are not available on
/// a desktop. It signs out only when the server rejects the token, and not when the server cannot be reached.
/// </summary>
public sealed partial class CircleNetwork : ISocialNetwork, ICircle
{
    private const int Unauthorized = 401;

    private static readonly NetworkAnswer Refusal = new(null, "The circle knows no such thing.");

    private string knownHome = "";
    private Membership membership = Membership.None;

    /// <summary>Opens the dialog in which the player signs in.</summary>
    public static Action<CircleSignIn>? Dialog { get; set; }

    public bool IsOffered => CanBeAsked && !Settings.IsClosed;
    public bool IsReady => true;
    public bool IsLoggedIn => Member.Token.Length > 0;
    public NetworkApp App { get; } = new("", "", "");
    public string? AccessToken => IsLoggedIn ? Member.Token : null;
    public string PlayerId => IsLoggedIn ? Member.Id : "";
    public string PlayerName => IsLoggedIn ? Member.Name : "";

    public bool HasMembers => CanBeAsked && Settings.HasMembers;
    public string ProposedWord => Settings.ProposedWord;
    public string Name => Member.Name;
    public string Word => Member.Word;

    private static bool CanBeAsked => Dialog != null && IPages.IsWebPage(Settings.Address);

    private static CircleSettings Settings => CircleSettings.Instance;

    /// <summary>
    /// The key under which the membership is stored. A token is sent only to the server that issued it. The port is not part
    /// of the key, because it may change.
    /// </summary>
    private static string Home =>
        IPages.IsWebPage(Settings.Address) ? $"CIRCLE {new Uri(Settings.Address).Host} {Settings.Id}" : "";

    private Membership Member
    {
        get
        {
            if (knownHome != Home)
            {
                knownHome = Home;
                membership = Membership.Read(Home);
            }
            return membership;
        }
        set
        {
            knownHome = Home;
            membership = value;
            value.Write(Home);
        }
    }

    public void Initialize(Action done) => done();

    public void LogIn(IReadOnlyList<string> permissions, bool toPublish, Action<NetworkAnswer> answer)
    {
        if (IsLoggedIn && !toPublish)
            answer(default);
        else if (CanBeAsked && !toPublish)
            Dialog!(new CircleSignIn(this, answer));
        else
            answer(Refusal);
    }

    /// <summary>Signs out on this device only.</summary>
    public void LogOut() => Member = Member with { Id = "", Token = "", Word = "" };

    public void Get(string query, Action<NetworkAnswer> answer)
    {
        if (!IsLoggedIn)
        {
            answer(Refusal);
            return;
        }
        var token = Member.Token;
        var request = WebRequest.Get(Settings.Address + query, CircleClient.Credentials(token));
        request.End.ContinueWith(
            _ => MainThreadInvoker.Invoke(() =>
            {
                if (request.Status == Unauthorized && Member.Token == token)
                    LogOut();
                answer(new NetworkAnswer(request.Text, request.Error));
            }),
            TaskScheduler.Default);
    }

    /// <summary>Always refused, because this network has no posts.</summary>
    public void Post(string path, IReadOnlyDictionary<string, string> form, Action<NetworkAnswer> answer) => answer(Refusal);

    public void Request(AppRequest request, Action<NetworkAnswer> answer) => answer(Refusal);

    /// <summary>The data that is stored on this device.</summary>
    private sealed record Membership(
        [property: JsonPropertyName("Id")] string Id,
        [property: JsonPropertyName("Name")] string Name,
        [property: JsonPropertyName("Token")] string Token,
        [property: JsonPropertyName("Word")] string Word)
    {
        public static readonly Membership None = new("", "", "", "");

        public static Membership Read(string home)
        {
            try
            {
                return JsonText.Read<Membership>(ValueProtection.Unprotect(Preferences.GetText(home))) ?? None;
            }
            catch (JsonException)
            {
                return None;
            }
        }

        public void Write(string home) => Preferences.Set(home, ValueProtection.Protect(JsonText.Write(this)));
    }
}
