using System.Globalization;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json.Nodes;
using System.Threading.Tasks;
using System.Web;

namespace Gloamcraft.Server;

/// <summary>Gives out the settings documents, with the addresses of the other servers in them, and the packed content.</summary>
internal sealed class SettingsServer : IDisposable
{
    private const string SettingsPath = "/settings";
    private const string ContentPath = "/content/";
    private const string Name = "web";
    private const int LongestForm = 1 << 16;
    private const int ContentCode = 0, GeneralCode = 1, PaymentCode = 2;

    private readonly GameServer server;
    private readonly ServerOptions options;
    private readonly HttpListener listener;
    private readonly string general;

    public SettingsServer(GameServer server, ServerOptions options)
    {
        (this.server, this.options) = (server, options);
        (listener, Port) = Open(options);
        var document = JsonNode.Parse(options.GeneralSettings)!.AsObject();
        var versions = document["Versions"];
        MinimalVersion = (int?)versions?["Minimal"] ?? 0;
        MechanicsVersion = (int?)versions?["GameMechanicsVersion"] ?? 0;
        FillInAddresses(document);
        if (options.AllowsCheats)
            (document["OptionalModules"] ??= new JsonObject())["EnableDebugMenu"] = true;
        general = document.ToJsonString();
        _ = Serve();
    }

    public int Port { get; }
    public int MinimalVersion { get; }
    public int MechanicsVersion { get; }
    public string Url => Root + SettingsPath;
    private string Root => string.Create(CultureInfo.InvariantCulture, $"http://{server.PublicAddress}:{Port}");

    public void Dispose() => listener.Close();

    /// <summary>HTTP listeners want a port by number, so free ones are looked for.</summary>
    private static (HttpListener, int) Open(ServerOptions options)
    {
        string host = IPAddress.IsLoopback(options.Address) ? options.Address.ToString() : "+";
        for (int attempt = 0; ; attempt++)
        {
            int port = options.Port != 0 ? options.Port : FreePort(options.Address);
            var listener = new HttpListener();
            listener.Prefixes.Add(string.Create(CultureInfo.InvariantCulture, $"http://{host}:{port}/"));
            try
            {
                listener.Start();
                return (listener, port);
            }
            catch (HttpListenerException) when (options.Port == 0 && attempt < 20)
            {
                // Somebody else was faster.
                listener.Close();
            }
        }
    }

    private static int FreePort(IPAddress address)
    {
        using var probe = new TcpListener(address, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    private void FillInAddresses(JsonObject document)
    {
        if (document["Locations"] is not JsonObject locations)
            document["Locations"] = locations = [];
        locations["OverseerAddress"] = server.PublicAddress;
        locations["OverseerPort"] = server.AccountPort;
        locations["AnalyticsServerAddress"] = server.PublicAddress;
        locations["AnalyticsServerPort"] = server.AnalyticsPort;
        if (options.ContentFolder.Length > 0)
            locations["CdnAddress"] = Root + ContentPath;
    }

    private async Task Serve()
    {
        while (listener.IsListening)
        {
            try
            {
                var call = await listener.GetContextAsync().ConfigureAwait(false);
                _ = Answer(call);
            }
            catch (Exception error) when (error is HttpListenerException or ObjectDisposedException or InvalidOperationException)
            {
                // Closed, or one caller who was gone too soon.
            }
        }
    }

    private async Task Answer(HttpListenerContext call)
    {
        try
        {
            string path = call.Request.Url?.AbsolutePath ?? "";
            (int code, byte[]? body) = path == SettingsPath ? await Settings(call.Request).ConfigureAwait(false) : (ContentCode, Content(path));
            var mishap = server.Mishaps?.Next(Name, code);
            if (mishap != null && !(mishap.LetsIn(call.Response.Abort) && await mishap.LetsOut(call.Response.Abort).ConfigureAwait(false)))
                return;
            if (mishap?.Kind == MishapKind.Refuse)
                body = Encoding.UTF8.GetBytes(mishap.Answer as string ?? "");
            if (body == null)
            {
                server.Log($"web: there is no {path}");
                call.Response.StatusCode = (int)HttpStatusCode.NotFound;
            }
            else
            {
                call.Response.ContentLength64 = body.Length;
                await call.Response.OutputStream.WriteAsync(body).ConfigureAwait(false);
            }
            call.Response.Close();
        }
        catch (Exception error) when (error is HttpListenerException or IOException or ObjectDisposedException or InvalidOperationException)
        {
            // The caller has hung up.
        }
        catch (Exception error)
        {
            server.Log($"{Name}: {error}");
            call.Response.Abort();
        }
    }

    private async Task<(int Code, byte[] Document)> Settings(HttpListenerRequest request)
    {
        using var reader = new StreamReader(request.InputStream, Encoding.UTF8);
        char[] text = new char[LongestForm];
        int length = await reader.ReadBlockAsync(text).ConfigureAwait(false);
        var form = HttpUtility.ParseQueryString(new string(text, 0, length));
        return form["action"] == PaymentCode.ToString(CultureInfo.InvariantCulture)
            ? (PaymentCode, Encoding.UTF8.GetBytes(options.PaymentSettings))
            : (GeneralCode, Encoding.UTF8.GetBytes(general));
    }

    /// <summary>Nothing outside the folder, whatever the path says.</summary>
    private byte[]? Content(string path)
    {
        if (options.ContentFolder.Length == 0 || !path.StartsWith(ContentPath, StringComparison.Ordinal))
            return null;
        string folder = Path.GetFullPath(options.ContentFolder) + Path.DirectorySeparatorChar;
        string file = Path.GetFullPath(folder + Uri.UnescapeDataString(path[ContentPath.Length..]));
        return file.StartsWith(folder, StringComparison.Ordinal) && File.Exists(file) ? File.ReadAllBytes(file) : null;
    }
}
