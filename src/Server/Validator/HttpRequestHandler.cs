using System.IO;
using System.Linq;
using System.Net;
using System.Threading;
using System.Threading.Tasks;

namespace Gloamcraft.Server;

/// <summary>
/// Passes the body of each request to a function and sends back the result, one request at a time. If a request fails, its answer
/// is empty. A client that sends slowly does not delay others, and one that sends much delays them by one request at most.
/// </summary>
internal sealed class HttpRequestHandler : IDisposable
{
    private readonly HttpListener listener = new();
    private readonly Func<byte[], byte[]> handler;
    private readonly Action<string> log;
    private readonly TimeSpan requestTimeout;
    private readonly SemaphoreSlim turn = new(1);

    /// <summary>Requests whose body has not arrived yet, the oldest first.</summary>
    private readonly List<HttpListenerContext> arriving = [];

    /// <summary>The total size of the bodies that have arrived and wait for their turn.</summary>
    private long bytesWaiting;

    /// <summary>Only one request of each address waits for its turn. The others wait here.</summary>
    private readonly SelfCleaningDictionary<IPAddress, SemaphoreSlim> turnsOfAddresses = new(turn => turn.CurrentCount > 0);

    /// <summary>Starts to listen. Throws if the port is not available.</summary>
    /// <param name="requestTimeout">How long a client has to send its request.</param>
    public HttpRequestHandler(
        IEnumerable<string> prefixes, Func<byte[], byte[]> handler, Action<string> log, TimeSpan requestTimeout)
    {
        this.handler = handler;
        this.log = log;
        this.requestTimeout = requestTimeout;
        foreach (var prefix in prefixes)
            listener.Prefixes.Add(prefix);
        listener.Start();
        new Thread(MainLoop) { Name = nameof(HttpRequestHandler), IsBackground = true }.Start();
    }

    public void Dispose()
    {
        // Abort open requests, because the listener would wait for them.
        lock (arriving)
            arriving.ForEach(HangUp);
        listener.Close();
    }

    private void MainLoop()
    {
        while (listener.IsListening)
        {
            try
            {
                var call = listener.GetContext();
                _ = Task.Run(() => Serve(call));
            }
            catch (Exception error)
            {
                Note($"A call was lost: {error.Message}");
            }
        }
    }

    private async Task Serve(HttpListenerContext call)
    {
        try
        {
            if (await Read(call).ConfigureAwait(false) is not { } body)
                HangUp(call);
            else
                await AnswerInTurn(call, body).ConfigureAwait(false);
        }
        catch (Exception error)
        {
            Note($"An answer could not be sent: {error.Message}");
        }
    }

    private async Task AnswerInTurn(HttpListenerContext call, byte[] body)
    {
        SemaphoreSlim turnOfAddress;
        lock (turnsOfAddresses)
            turnOfAddress = turnsOfAddresses.GetOrAdd(call.Request.RemoteEndPoint.Address, _ => new SemaphoreSlim(1));
        try
        {
            if (Interlocked.Add(ref bytesWaiting, body.Length) > Limits.BytesWaitingForValidator)
            {
                HangUp(call);
                return;
            }
            await turnOfAddress.WaitAsync().ConfigureAwait(false);
            await turn.WaitAsync().ConfigureAwait(false);
            try
            {
                call.Response.Close(Answer(body), true);
            }
            finally
            {
                turn.Release();
                turnOfAddress.Release();
            }
        }
        finally
        {
            Interlocked.Add(ref bytesWaiting, -body.Length);
        }
    }

    private byte[] Answer(byte[] body)
    {
        try
        {
            return handler(body);
        }
        catch (Exception error)
        {
            log($"A request failed: {error.Message}");
            return [];
        }
    }

    /// <summary>Returns null if the body is too large or does not arrive in time.</summary>
    private async Task<byte[]?> Read(HttpListenerContext call)
    {
        lock (arriving)
        {
            if (arriving.Count >= Limits.ValidatorCalls)
            {
                var oldest = arriving.GroupBy(one => one.Request.RemoteEndPoint.Address)
                    .MaxBy(ofAddress => ofAddress.Count())!.First();
                HangUp(oldest);
                arriving.Remove(oldest);
            }
            arriving.Add(call);
        }
        using var timeout = new CancellationTokenSource(requestTimeout);
        using var end = timeout.Token.Register(() => HangUp(call));
        try
        {
            using var body = new MemoryStream();
            var piece = new byte[8 << 10];
            while (await call.Request.InputStream.ReadAsync(piece, timeout.Token).ConfigureAwait(false) is > 0 and var count)
            {
                if (body.Length + count > Limits.BytesOfValidatorBody)
                    return null;
                body.Write(piece, 0, count);
            }
            return timeout.IsCancellationRequested ? null : body.ToArray();
        }
        finally
        {
            lock (arriving)
                arriving.Remove(call);
        }
    }

    /// <summary>
    /// Aborts a request. An empty answer may still be sent. It says that the connection closes, so that the client does not reuse
    /// it.
    /// </summary>
    private static void HangUp(HttpListenerContext call)
    {
        try
        {
            call.Response.KeepAlive = false;
        }
        catch (Exception error) when (error is ObjectDisposedException or InvalidOperationException)
        {
            // The request was already answered or aborted.
        }
        call.Response.Abort();
    }

    private void Note(string line)
    {
        if (listener.IsListening)
            log(line);
    }
}
