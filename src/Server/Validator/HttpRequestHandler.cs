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
    private readonly List<(HttpListenerContext Call, IPAddress Address)> arriving = [];

    /// <summary>The memory of the bodies that have arrived and are not answered yet.</summary>
    private readonly SharedByteLimit bodies = new(Limits.BytesWaitingForValidator);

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
            arriving.ForEach(one => Abort(one.Call));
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
            // An aborted request no longer knows its address.
            var address = call.Request.RemoteEndPoint.Address;
            if (await Read(call, address).ConfigureAwait(false) is not { } body)
                Abort(call);
            else
                await AnswerInTurn(call, address, body).ConfigureAwait(false);
        }
        catch (Exception error)
        {
            Note($"An answer could not be sent: {error.Message}");
        }
    }

    private async Task AnswerInTurn(HttpListenerContext call, IPAddress address, byte[] body)
    {
        using var end = new CancellationTokenSource();
        using var memory = bodies.Register(address, () =>
        {
            Abort(call);
            end.Cancel();
        });
        memory.Add(body.Length);
        SemaphoreSlim turnOfAddress;
        lock (turnsOfAddresses)
            turnOfAddress = turnsOfAddresses.GetOrAdd(address, _ => new SemaphoreSlim(1));
        await turnOfAddress.WaitAsync(end.Token).ConfigureAwait(false);
        try
        {
            await turn.WaitAsync(end.Token).ConfigureAwait(false);
            try
            {
                call.Response.Close(Answer(body), true);
            }
            finally
            {
                turn.Release();
            }
        }
        finally
        {
            turnOfAddress.Release();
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
    private async Task<byte[]?> Read(HttpListenerContext call, IPAddress address)
    {
        lock (arriving)
        {
            if (arriving.Count >= Limits.ValidatorCalls)
            {
                var oldest = arriving.GroupBy(one => one.Address).MaxBy(ofAddress => ofAddress.Count())!.First();
                Abort(oldest.Call);
                arriving.Remove(oldest);
            }
            arriving.Add((call, address));
        }
        using var timeout = new CancellationTokenSource(requestTimeout);
        using var end = timeout.Token.Register(() => Abort(call));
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
                arriving.Remove((call, address));
        }
    }

    /// <summary>
    /// Aborts a request. An empty answer may still be sent. It says that the connection closes, so that the client does not reuse
    /// it.
    /// </summary>
    private static void Abort(HttpListenerContext call)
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
