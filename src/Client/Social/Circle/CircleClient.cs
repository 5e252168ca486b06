using System.Linq;
using System.Text.Json;
using System.Threading.Tasks;
using Gloamcraft.Protocol;
using Org.BouncyCastle.Crypto;

namespace Gloamcraft.Client;

/// <summary>
/// The client for a server's friend circles. Its methods can be called on any thread. Passwords and circle words are never sent.
/// </summary>
/// <param name="root">The base address with a trailing slash.</param>
/// <param name="id">The server's id for its circles.</param>
internal sealed class CircleClient(string root, string id)
{
    private const int BadRequest = 400, Forbidden = 403, TooManyRequests = 429;

    /// <summary>The server accepts one login attempt every two seconds.</summary>
    private const int MostTries = 5;
    private const double Pause = 2;

    /// <summary>
    /// The last name that was unknown to the server. If the player then registers it, the greeting can be reused, which saves
    /// time.
    /// </summary>
    private (string Name, CircleGreeting Greeting)? newcomer;

    /// <summary>
    /// See <see cref="ICircle.Enter"/>. The member is null unless the result is <see cref="CircleAnswer.Done"/>.
    /// </summary>
    public async Task<(CircleAnswer Answer, CircleMembership? Member)> Enter(
        string name, string password, string word, bool mayCreate)
    {
        if (password.Length < CircleRules.ShortestSecret)
            return (CircleAnswer.ShortPassword, null);
        if (word.Length > 0 && IsShort(word))
            return (CircleAnswer.ShortWord, null);
        var (greeting, refusal) = await Greet(name).ConfigureAwait(false);
        if (greeting == null)
            return (refusal, null);
        if (greeting.Salt == null && !(mayCreate && word.Length > 0))
        {
            newcomer = (name, greeting);
            return (mayCreate ? CircleAnswer.ShortWord : CircleAnswer.UnknownName, null);
        }
        if (Prove(greeting, name, password) is not { } proof)
            return (CircleAnswer.Away, null);
        var entered = await Post(CircleRules.Entry, "", [("ticket", greeting.Ticket), ("word", HashOf(word)), .. proof])
            .ConfigureAwait(false);
        var member = Read<CircleMembership>(entered);
        return (member != null ? CircleAnswer.Done : ToAnswer(entered), member);
    }

    public async Task<CircleAnswer> ChangeWord(string word, string token)
    {
        if (IsShort(word))
            return CircleAnswer.ShortWord;
        var changed = await Post(CircleRules.Word, token, ("word", HashOf(word))).ConfigureAwait(false);
        return changed.Error == null ? CircleAnswer.Done : ToAnswer(changed);
    }

    /// <summary>Returns whether this client still matches the circles in the settings.</summary>
    public bool Leads(CircleSettings settings) => (settings.Address, settings.Id) == (root, id);

    public static Dictionary<string, string> Credentials(string token) => new() { ["Authorization"] = $"Bearer {token}" };

    private static bool IsShort(string word) => CircleRules.Plain(word).Length < CircleRules.ShortestSecret;

    private static CircleAnswer ToAnswer(WebRequest answer) => answer.Status switch
    {
        Forbidden => CircleAnswer.WrongPassword,
        TooManyRequests => CircleAnswer.TooSoon,
        _ => CircleAnswer.Away,
    };

    /// <summary>
    /// For a new name, returns the data that the server stores to verify the password. Returns null if the server's challenge
    /// is invalid.
    /// </summary>
    private static (string Name, string Value)[]? Prove(CircleGreeting greeting, string name, string password)
    {
        try
        {
            if (greeting.Salt == null)
            {
                var (salt, verifier) = PasswordProof.CreateVerifier(name, password);
                return [("salt", Convert.ToHexString(salt)), ("verifier", Convert.ToHexString(verifier))];
            }
            var proof = new PasswordProof(
                name, password, Convert.FromHexString(greeting.Salt), Convert.FromHexString(greeting.Challenge ?? ""));
            return
            [
                ("credentials", Convert.ToHexString(proof.Credentials)),
                ("evidence", Convert.ToHexString(proof.Evidence)),
            ];
        }
        catch (Exception error) when (error is FormatException or CryptoException)
        {
            return null;
        }
    }

    private static T? Read<T>(WebRequest answer) where T : class
    {
        try
        {
            return answer.Error == null ? JsonText.Read<T>(answer.Text) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private async Task<(CircleGreeting? Greeting, CircleAnswer Refusal)> Greet(string name)
    {
        var known = newcomer;
        newcomer = null;
        if (known?.Name == name)
            return (known.Value.Greeting, default);
        var answer = await Post(CircleRules.Greeting, "", ("name", name)).ConfigureAwait(false);
        return (Read<CircleGreeting>(answer), answer.Status == BadRequest ? CircleAnswer.BadName : ToAnswer(answer));
    }

    private string HashOf(string word) => word.Length == 0 ? "" : Convert.ToHexString(CircleRules.HashOf(word, id));

    /// <summary>If the server reports too many requests, waits and sends the request again.</summary>
    private async Task<WebRequest> Post(string path, string token, params (string Name, string Value)[] form)
    {
        for (var tries = 1; ; tries++)
        {
            var request = WebRequest.Post(
                root + path, form.Select(field => KeyValuePair.Create(field.Name, field.Value)),
                token.Length == 0 ? null : Credentials(token));
            await request.End.ConfigureAwait(false);
            if (request.Status != TooManyRequests || tries == MostTries)
                return request;
            var pause = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
            MainThreadInvoker.Invoke(() => NTimer.Start(Pause, pause.SetResult));
            await pause.Task.ConfigureAwait(false);
        }
    }
}
