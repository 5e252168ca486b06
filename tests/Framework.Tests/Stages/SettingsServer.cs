/*
 * Runs a small HTTP server on the loopback address whose answers are scripted by the test. One
 * background thread handles the requests in turn and notes each request's body in Forms. That list
 * is filled under a lock on itself, which a test must also take if it reads while requests may
 * arrive. Closing the listener ends the thread.
 */
using System.IO;
using System.Net;
using System.Text;

namespace Gloamcraft.Framework.Tests;

/// <summary>Answers each request with the next entry of a script: a status and a body, or no answer.</summary>
internal sealed class SettingsServer : IDisposable
{
    private readonly HttpListener listener = new();
    private readonly Queue<(int Status, string? Body)> script;
    public readonly List<string> Forms = [];

    public SettingsServer(params (int, string?)[] answers)
    {
        script = new(answers);
        var port = FreePort();
        Url = $"http://127.0.0.1:{port}/settings/";
        listener.Prefixes.Add(Url);
        listener.Start();
        new Thread(Serve) { IsBackground = true }.Start();
    }

    public string Url { get; }

    public void Dispose() => listener.Close();

    private static int FreePort()
    {
        // The peer's listener gets a free port from the system and gives it up again on return.
        using var peer = new ScriptedPeer();
        return peer.Port;
    }

    private void Serve()
    {
        try
        {
            while (true)
            {
                var context = listener.GetContext();
                var form = new StreamReader(context.Request.InputStream).ReadToEnd();
                // The last entry is used for all further requests.
                var (status, body) = script.Count > 1 ? script.Dequeue() : script.Count == 1 ? script.Peek() : (500, "");
                // The form is noted before the answer is sent, so a client that has its answer can
                // rely on the entry.
                lock (Forms)
                    Forms.Add(form);
                // The response is left open, so the client waits without an answer.
                if (body == null)
                    continue;
                context.Response.StatusCode = status;
                context.Response.Close(Encoding.UTF8.GetBytes(body), false);
            }
        }
        catch (Exception error) when (error is HttpListenerException or ObjectDisposedException or InvalidOperationException)
        {
            // The test has ended.
        }
    }
}
