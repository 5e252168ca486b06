using System.Text.Json;
using System.Threading.Tasks;

namespace Gloamcraft.Client;

/// <summary>
/// The small network of friends that our own servers keep, in place of the great ones that a desktop lacks. It signs itself out
/// when the server refuses the token, and only then: an outage changes nothing.
/// </summary>
public sealed partial class CircleNetwork : ISocialNetwork, ICircle
{
    private const int Unauthorized = 401;

    private static readonly NetworkAnswer Refusal = new(null, "The circle knows no such thing.");

    private string knownHome = "";
    private Membership membership = Membership.None;

    /// <summary>Opens the game's dialog for who would like to sign in.</summary>
    public static Action<CircleSignIn>? Dialog { get; set; }

    public bool IsOffered => Dialog != null && IPages.IsWebPage(Settings.Address);
    public bool IsReady => true;
    public bool IsLoggedIn => Member.Token.Length > 0;
    public NetworkApp App { get; } = new("", "", "");
    public string? AccessToken => IsLoggedIn ? Member.Token : null;
    public string PlayerId => IsLoggedIn ? Member.Id : "";
    public string PlayerName => IsLoggedIn ? Member.Name : "";

    public bool HasMembers => IsOffered && Settings.HasMembers;
    public string ProposedWord => Settings.ProposedWord;
    public string Name => Member.Name;
    public string Word => Member.Word;

    private static CircleSettings Settings => CircleSettings.Instance;

    /// <summary>A token is sent to no other server than its own, which may have another port tomorrow.</summary>
    private static string Home =>
        IPages.IsWebPage(Settings.Address) ? $"CIRCLE {new Uri(Settings.Address).Host} {Settings.Id}" : "";

    private Membership Member
    {
        get
        {
            if (knownHome != Home)
                (knownHome, membership) = (Home, Membership.Read(Home));
            return membership;
        }
        set
        {
            (knownHome, membership) = (Home, value);
            value.Write(Home);
        }
    }

    public void Initialize(Action done) => done();

    public void LogIn(IReadOnlyList<string> permissions, bool toPublish, Action<NetworkAnswer> answer)
    {
        if (IsLoggedIn && !toPublish)
            answer(default);
        else if (IsOffered && !toPublish)
            Dialog!(new CircleSignIn(this, answer));
        else
            answer(Refusal);
    }

    /// <summary>Only on this device.</summary>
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

    /// <summary>It has no wall.</summary>
    public void Post(string path, IReadOnlyDictionary<string, string> form, Action<NetworkAnswer> answer) => answer(Refusal);

    public void Request(AppRequest request, Action<NetworkAnswer> answer) => answer(Refusal);

    /// <summary>All that is kept on this device.</summary>
    private sealed record Membership(string Id, string Name, string Token, string Word)
    {
        public static readonly Membership None = new("", "", "", "");

        public static Membership Read(string home)
        {
            try
            {
                return JsonSerializer.Deserialize<Membership>(ValueProtection.Unprotect(Preferences.GetText(home))) ?? None;
            }
            catch (JsonException)
            {
                return None;
            }
        }

        public void Write(string home) => Preferences.Set(home, ValueProtection.Protect(JsonSerializer.Serialize(this)));
    }
}
