using System.IO;
using System.Net;
using System.Threading;
using System.Threading.Tasks;

namespace Gloamcraft.Server;

/// <summary>
/// Hands the body of each request to a function and sends back what it returns, one request after the other. Whatever goes wrong
/// with one request, its answer is empty and the next one is served. Who is slow to ask keeps nobody waiting.
/// </summary>
internal sealed class HttpRequestHandler : IDisposable
{
    private readonly HttpListener listener = new();
    private readonly Func<byte[], byte[]> handler;
    private readonly Action<string> log;
    private readonly SemaphoreSlim turn = new(1);

    /// <summary>Calls whose body has not arrived, the oldest first.</summary>
    private readonly List<HttpListenerContext> arriving = [];

    /// <summary>Of bodies that have arrived and wait for their turn.</summary>
    private long bytesWaiting;

    /// <summary>Listens from now on. Throws when the port cannot be had.</summary>
    public HttpRequestHandler(IEnumerable<string> prefixes, Func<byte[], byte[]> handler, Action<string> log)
    {
        (this.handler, this.log) = (handler, log);
        foreach (var prefix in prefixes)
            listener.Prefixes.Add(prefix);
        listener.Start();
        new Thread(MainLoop) { Name = nameof(HttpRequestHandler), IsBackground = true }.Start();
    }

    public void Dispose()
    {
        // The listener would wait for their end.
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
        try
        {
            if (Interlocked.Add(ref bytesWaiting, body.Length) > Limits.BytesWaitingForValidator)
            {
                HangUp(call);
                return;
            }
            await turn.WaitAsync().ConfigureAwait(false);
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

    /// <summary>None if it is too large or doesn't come to its end.</summary>
    private async Task<byte[]?> Read(HttpListenerContext call)
    {
        lock (arriving)
        {
            if (arriving.Count >= Limits.ValidatorCalls)
            {
                HangUp(arriving[0]);
                arriving.RemoveAt(0);
            }
            arriving.Add(call);
        }
        using var patience = new CancellationTokenSource(Limits.TimeToAskTheWeb);
        using var end = patience.Token.Register(() => HangUp(call));
        try
        {
            using var body = new MemoryStream();
            var piece = new byte[8 << 10];
            while (await call.Request.InputStream.ReadAsync(piece, patience.Token).ConfigureAwait(false) is > 0 and var count)
            {
                if (body.Length + count > Limits.BytesOfValidatorBody)
                    return null;
                body.Write(piece, 0, count);
            }
            return patience.IsCancellationRequested ? null : body.ToArray();
        }
        finally
        {
            lock (arriving)
                arriving.Remove(call);
        }
    }

    /// <summary>
    /// An answer without content may still get out. It says that the line ends, or the caller would ask on it again.
    /// </summary>
    private static void HangUp(HttpListenerContext call)
    {
        try
        {
            call.Response.KeepAlive = false;
        }
        catch (Exception error) when (error is ObjectDisposedException or InvalidOperationException)
        {
            // It has been answered or cut off already.
        }
        call.Response.Abort();
    }

    private void Note(string line)
    {
        if (listener.IsListening)
            log(line);
    }
}
