using System.IO;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Threading;
using System.Threading.Tasks;

namespace Gloamcraft.Server;

/// <summary>
/// A minimal HTTP server for the game's clients, with one request for each connection. <see cref="System.Net.HttpListener"/>
/// cannot listen on one address and answer for another host name.
/// </summary>
internal sealed class WebServer : IDisposable
{
    private const string Name = "web";

    private readonly GameServer server;
    private readonly Listener listener;
    private readonly SharedByteLimit longBodies = new(Limits.BytesOfLongWebBodies);
    private readonly CancellationTokenSource end = new();

    public WebServer(GameServer server, IPEndPoint endPoint)
    {
        this.server = server;
        var limiter = new ConnectionLimiter(server.Options, Limits.WebConnections, Limits.WebExchangeTimeout);
        listener = new Listener(endPoint, limiter, Serve);
    }

    /// <summary>The base URL without a trailing slash.</summary>
    public string Root => FormattableString.Invariant($"http://{server.PublicAddress}:{listener.Port}");

    public void Dispose()
    {
        listener.Dispose();
        end.Cancel();
    }

    private async Task Serve(ClientConnection caller)
    {
        var socket = caller.Socket;
        caller.IsWaiting = false;
        using var stream = new NetworkStream(socket, true);
        using var timeout = CancellationTokenSource.CreateLinkedTokenSource(end.Token);
        using var longBody = longBodies.Register(caller.AddressQuota.Address, () => socket.Close(0));
        bool AcceptsBody(string path, int length)
        {
            if (length <= Limits.BytesOfWebBody)
                return true;
            if (!(length <= RouteTo(path)?.LongestBody))
                return false;
            longBody.Add(length);
            return true;
        }
        try
        {
            timeout.CancelAfter(Limits.WebRequestTimeout);
            var call = await WebCall.Read(stream, AcceptsBody, timeout.Token).ConfigureAwait(false);
            timeout.CancelAfter(Limits.WebExchangeTimeout);
            var answer = call == null
                ? WebAnswer.Empty(HttpStatusCode.BadRequest)
                : await Handle(call with { Caller = $"{caller.AddressQuota.Address}" }, caller).ConfigureAwait(false);
            if (answer != null)
                await Write(stream, answer, call?.Method != "HEAD", timeout.Token).ConfigureAwait(false);
            else
                await stream.CopyToAsync(Stream.Null, timeout.Token).ConfigureAwait(false);
        }
        catch (Exception error)
            when (error is IOException or SocketException or ObjectDisposedException or OperationCanceledException)
        {
            // The client has disconnected or is too slow.
        }
    }

    private IWebRoute? RouteTo(string path) =>
        server.Features.All.OfType<IWebRoute>().FirstOrDefault(route => route.Serves(path));

    /// <summary>Answers the request. Returns null if an injected fault suppresses the answer.</summary>
    private async Task<WebAnswer?> Handle(WebCall call, ClientConnection caller)
    {
        void Disconnect() => caller.Socket.Close(0);
        var route = RouteTo(call.Path);
        var fault = server.FaultInjector?.Next(Name, route?.StepOf(call) ?? 0);
        if (fault?.AllowsRequest(Disconnect) == false)
            return null;
        var answer = fault?.Kind == FaultKind.Refuse
            ? WebAnswer.Text(fault.Answer as string ?? "")
            : await Answer(route, call, caller).ConfigureAwait(false);
        return fault == null || await fault.AllowsAnswer(Disconnect, server.Options.BattleTime).ConfigureAwait(false)
            ? answer
            : null;
    }

    private async Task<WebAnswer> Answer(IWebRoute? route, WebCall call, ClientConnection caller)
    {
        caller.IsWaiting = true;
        var isSlow = route?.IsSlow(call) == true;
        using var turn = await caller.TakeTurn(isSlow).ConfigureAwait(false);
        if (turn == null)
            return WebAnswer.Empty(HttpStatusCode.RequestTimeout);
        var answer = isSlow
            ? await server.CircleLogins.Run(() => AnswerAtOnce(route, call)).ConfigureAwait(false)
            : AnswerAtOnce(route, call);
        caller.IsWaiting = false;
        if (answer.Status == HttpStatusCode.NotFound)
            server.Log($"{Name}: 404 for {call.Path.Shorten(Limits.CharactersOfLoggedPath)}", caller.AddressQuota.Address);
        return answer;
    }

    private WebAnswer AnswerAtOnce(IWebRoute? route, WebCall call)
    {
        var answer = WebAnswer.Empty(HttpStatusCode.InternalServerError);
        server.Guard($"{Name}: {call.Path}", () => answer = route?.Answer(call) ?? WebAnswer.NotFound);
        return answer;
    }

    private static async Task Write(Stream stream, WebAnswer answer, bool withBody, CancellationToken timeout)
    {
        using var file = answer.File;
        var length = answer.Body.Length + (file?.Length ?? 0);
        var head = FormattableString.Invariant(
            $"HTTP/1.1 {(int)answer.Status} {answer.Status}\r\nContent-Length: {length}\r\n")
            + string.Concat(answer.Headers.Select(header => $"{header.Key}: {header.Value}\r\n")) + "Connection: close\r\n\r\n";
        await stream.WriteAsync(Encoding.Latin1.GetBytes(head), timeout).ConfigureAwait(false);
        if (!withBody)
            return;
        await stream.WriteAsync(answer.Body, timeout).ConfigureAwait(false);
        if (file != null)
            await file.CopyToAsync(stream, timeout).ConfigureAwait(false);
    }
}
