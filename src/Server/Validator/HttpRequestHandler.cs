using System.IO;
using System.Net;
using System.Threading;

namespace Gloamcraft.Server;

/// <summary>
/// Hands the body of each request to a function and sends back what it returns, one request after the other on a thread of its
/// own. Whatever goes wrong with one request, its answer is empty and the next one is served.
/// </summary>
internal sealed class HttpRequestHandler : IDisposable
{
    private readonly HttpListener listener = new();
    private readonly Func<byte[], byte[]> handler;
    private readonly Action<string> log;

    /// <summary>Listens from now on. Throws when the port cannot be had.</summary>
    public HttpRequestHandler(IEnumerable<string> prefixes, Func<byte[], byte[]> handler, Action<string> log)
    {
        (this.handler, this.log) = (handler, log);
        foreach (var prefix in prefixes)
            listener.Prefixes.Add(prefix);
        listener.Start();
        new Thread(MainLoop) { Name = nameof(HttpRequestHandler), IsBackground = true }.Start();
    }

    public void Dispose() => listener.Close();

    private void MainLoop()
    {
        while (listener.IsListening)
        {
            try
            {
                var call = listener.GetContext();
                call.Response.Close(Answer(call.Request), true);
            }
            catch (Exception error)
            {
                if (listener.IsListening)
                    log($"An answer could not be sent: {error.Message}");
            }
        }
    }

    private byte[] Answer(HttpListenerRequest request)
    {
        try
        {
            using var body = new MemoryStream();
            request.InputStream.CopyTo(body);
            return handler(body.ToArray());
        }
        catch (Exception error)
        {
            log($"A request failed: {error.Message}");
            return [];
        }
    }
}
