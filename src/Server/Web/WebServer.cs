using System.IO;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Threading;
using System.Threading.Tasks;

namespace Gloamcraft.Server;

/// <summary>
/// As much HTTP as the game's clients speak: one request on each connection. The framework's listener would not do, since it
/// cannot listen at one address and answer to another name.
/// </summary>
internal sealed class WebServer : IDisposable
{
    private const string Name = "web";
    private const int MostCalls = 512;

    private static readonly TimeSpan LongestRequest = TimeSpan.FromSeconds(20), LongestCall = TimeSpan.FromMinutes(10);

    private readonly GameServer server;
    private readonly Listener listener;
    private readonly CancellationTokenSource end = new();

    public WebServer(GameServer server, IPEndPoint endPoint)
    {
        this.server = server;
        listener = new Listener(endPoint, MostCalls, Serve);
    }

    /// <summary>Without a slash at its end.</summary>
    public string Root => FormattableString.Invariant($"http://{server.PublicAddress}:{listener.Port}");

    public void Dispose()
    {
        listener.Dispose();
        end.Cancel();
    }

    private async Task Serve(Socket socket)
    {
        using var stream = new NetworkStream(socket, true);
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(end.Token);
        try
        {
            patience.CancelAfter(LongestRequest);
            var call = await WebCall.Read(stream, patience.Token).ConfigureAwait(false);
            patience.CancelAfter(LongestCall);
            var answer = call == null
                ? WebAnswer.Empty(HttpStatusCode.BadRequest)
                : await Meet(call, () => socket.Close(0)).ConfigureAwait(false);
            if (answer != null)
                await Write(stream, answer, call?.Method != "HEAD", patience.Token).ConfigureAwait(false);
            else
                await stream.CopyToAsync(Stream.Null, patience.Token).ConfigureAwait(false);
        }
        catch (Exception error)
            when (error is IOException or SocketException or ObjectDisposedException or OperationCanceledException)
        {
            // The caller has hung up, or takes too long.
        }
    }

    /// <summary>No answer where a mishap wants it so.</summary>
    private async Task<WebAnswer?> Meet(WebCall call, Action cut)
    {
        var route = server.Features.All.OfType<IWebRoute>().FirstOrDefault(route => route.Serves(call.Path));
        var mishap = server.Mishaps?.Next(Name, route?.StepOf(call) ?? 0);
        if (mishap?.LetsIn(cut) == false)
            return null;
        var answer = mishap?.Kind == MishapKind.Refuse ? WebAnswer.Text(mishap.Answer as string ?? "") : Answer(route, call);
        return mishap == null || await mishap.LetsOut(cut, server.Options.BattleTime).ConfigureAwait(false) ? answer : null;
    }

    private WebAnswer Answer(IWebRoute? route, WebCall call)
    {
        var answer = WebAnswer.Empty(HttpStatusCode.InternalServerError);
        server.Guard($"{Name}: {call.Path}", () => answer = route?.Answer(call) ?? WebAnswer.NotFound);
        if (answer.Status == HttpStatusCode.NotFound)
            server.Log($"{Name}: there is no {call.Path}");
        return answer;
    }

    private static async Task Write(Stream stream, WebAnswer answer, bool withBody, CancellationToken patience)
    {
        var head = FormattableString.Invariant(
            $"HTTP/1.1 {(int)answer.Status} {answer.Status}\r\nContent-Length: {answer.Body.Length}\r\n")
            + string.Concat(answer.Headers.Select(header => $"{header.Key}: {header.Value}\r\n")) + "Connection: close\r\n\r\n";
        await stream.WriteAsync(Encoding.Latin1.GetBytes(head), patience).ConfigureAwait(false);
        if (withBody)
            await stream.WriteAsync(answer.Body, patience).ConfigureAwait(false);
    }
}
