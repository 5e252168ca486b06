using System.Collections.Specialized;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using System.Web;

namespace Gloamcraft.Server;

/// <summary>An HTTP request. The path is already unescaped.</summary>
internal sealed record WebCall(string Method, string Path, NameValueCollection Query, NameValueCollection Headers, byte[] Body)
{
    /// <summary>The client's address. All clients behind one router have the same.</summary>
    public string Caller { get; init; } = "";

    public NameValueCollection Form => HttpUtility.ParseQueryString(Encoding.UTF8.GetString(Body));

    /// <summary>Reads a form field as hexadecimal digits. Returns an empty array if it has another format.</summary>
    public byte[] Bytes(string field)
    {
        try
        {
            return Convert.FromHexString(Form[field] ?? "");
        }
        catch (FormatException)
        {
            return [];
        }
    }

    /// <summary>Reads a request. Returns null if it is too long, not valid HTTP or has no known length.</summary>
    /// <param name="acceptsBody">Decides by path and length whether the body is accepted.</param>
    public static async Task<WebCall?> Read(Stream stream, Func<string, int, bool> acceptsBody, CancellationToken timeout)
    {
        var start = new byte[Limits.BytesOfWebHead];
        int count = 0, headLength;
        while ((headLength = start.AsSpan(0, count).IndexOf("\r\n\r\n"u8)) < 0)
        {
            if (count == start.Length)
                return null;
            count += await stream.ReadAtLeastAsync(start.AsMemory(count), 1, true, timeout).ConfigureAwait(false);
        }
        if (Parse(Encoding.Latin1.GetString(start, 0, headLength).Split("\r\n"), acceptsBody) is not { } call)
            return null;
        int bodyStart = headLength + 4, arrived = Math.Min(count - bodyStart, call.Body.Length);
        Array.Copy(start, bodyStart, call.Body, 0, arrived);
        await stream.ReadExactlyAsync(call.Body.AsMemory(arrived), timeout).ConfigureAwait(false);
        return call;
    }

    private static WebCall? Parse(string[] lines, Func<string, int, bool> acceptsBody)
    {
        var headers = new NameValueCollection(StringComparer.OrdinalIgnoreCase);
        foreach (var header in lines[1..].Select(line => line.Split(':', 2, StringSplitOptions.TrimEntries)))
            headers.Add(header[0], header[^1]);
        if (lines[0].Split(' ') is not [var method, ['/', ..] target, _] || headers["Transfer-Encoding"] != null
            || !int.TryParse(headers["Content-Length"] ?? "0", NumberStyles.None, CultureInfo.InvariantCulture, out var length))
        {
            return null;
        }
        var address = target.Split('?', 2);
        var path = Uri.UnescapeDataString(address[0]);
        return path.Any(char.IsControl) || !acceptsBody(path, length)
            ? null
            : new WebCall(
                method, path, HttpUtility.ParseQueryString(address.ElementAtOrDefault(1) ?? ""), headers, new byte[length]);
    }
}
