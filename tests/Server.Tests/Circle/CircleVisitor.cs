using System.Linq;
using System.Net;
using System.Net.Http;
using System.Net.Sockets;
using System.Text.Json;
using System.Text.Json.Nodes;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

/// <summary>A client that uses the circle over HTTP.</summary>
/// <param name="home">The client's address. All of 127.0.0.0/8 is this machine, and the server limits each address
/// separately.</param>
internal sealed class CircleVisitor(TestWorld world, string home = "127.0.0.1") : IDisposable
{
    private readonly HttpClient http = new(new SocketsHttpHandler
    {
        ConnectCallback = async (context, patience) =>
        {
            var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);
            socket.Bind(new IPEndPoint(IPAddress.Parse(home), 0));
            await socket.ConnectAsync(context.DnsEndPoint, patience);
            return new NetworkStream(socket, ownsSocket: true);
        },
    });

    public CircleMembership? Member { get; private set; }

    /// <summary>The last form that was posted, as an eavesdropper on the connection would see it.</summary>
    public (string Path, (string Name, string Value)[] Form) Overheard { get; private set; }

    private string Root => $"{world.Server.WebRoot}/circle/";

    public void Dispose() => http.Dispose();

    /// <summary>Signs in. A new name creates a new member.</summary>
    public HttpStatusCode Enter(string name, string password, string word = "")
    {
        var status = Post("greeting", out var text, ("name", name));
        if (status != HttpStatusCode.OK)
            return status;
        var greeting = Read<CircleGreeting>(text);
        var hash = word.Length == 0 ? "" : Hex(CircleRules.HashOf(word, world.Server.Features.Get<Circle>().Id));
        if (greeting.Salt == null)
        {
            var (salt, verifier) = PasswordProof.CreateVerifier(name, password);
            status = Post("entry", out text,
                ("ticket", greeting.Ticket), ("word", hash), ("salt", Hex(salt)), ("verifier", Hex(verifier)));
        }
        else
        {
            var proof = new PasswordProof(
                name, password, Convert.FromHexString(greeting.Salt), Convert.FromHexString(greeting.Challenge!));
            status = Post("entry", out text,
                ("ticket", greeting.Ticket), ("word", hash), ("credentials", Hex(proof.Credentials)),
                ("evidence", Hex(proof.Evidence)));
        }
        if (status == HttpStatusCode.OK)
            Member = Read<CircleMembership>(text);
        return status;
    }

    public HttpStatusCode ChangeWord(string word) =>
        Post("word", out _, ("word", Hex(CircleRules.HashOf(word, world.Server.Features.Get<Circle>().Id))));

    /// <summary>Returns null if the request is refused.</summary>
    public JsonObject? Get(string query)
    {
        using var answer = Send(new HttpRequestMessage(HttpMethod.Get, Root + query));
        return answer.IsSuccessStatusCode ? JsonNode.Parse(Text(answer))!.AsObject() : null;
    }

    public HttpStatusCode Post(string path, out string text, params (string Name, string Value)[] form)
    {
        Overheard = (path, form);
        var content = new FormUrlEncodedContent(form.Select(field => KeyValuePair.Create(field.Name, field.Value)));
        using var answer = Send(new HttpRequestMessage(HttpMethod.Post, Root + path) { Content = content });
        text = Text(answer);
        return answer.StatusCode;
    }

    private static string Hex(byte[] bytes) => Convert.ToHexString(bytes);

    private static string Text(HttpResponseMessage answer) => answer.Content.ReadAsStringAsync().GetAwaiter().GetResult();

    private static T Read<T>(string text) => JsonSerializer.Deserialize<T>(text, JsonSerializerOptions.Web)!;

    private HttpResponseMessage Send(HttpRequestMessage request)
    {
        using (request)
        {
            if (Member != null)
                request.Headers.Add("Authorization", $"Bearer {Member.Token}");
            return http.SendAsync(request).GetAwaiter().GetResult();
        }
    }
}
