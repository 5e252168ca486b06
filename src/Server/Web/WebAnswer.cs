using System.IO;
using System.Net;
using System.Text;
using System.Text.Json.Nodes;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed record WebAnswer(byte[] Body, HttpStatusCode Status = HttpStatusCode.OK)
{
    public Dictionary<string, string> Headers { get; } = [];

    /// <summary>A file that is sent after the body. It is streamed, and never loaded into memory as a whole.</summary>
    public Stream? File { get; init; }

    public static WebAnswer NotFound => Empty(HttpStatusCode.NotFound);

    public static WebAnswer Empty(HttpStatusCode status) => new([], status);

    public static WebAnswer Text(string text) => new(Encoding.UTF8.GetBytes(text));

    public static WebAnswer Of<T>(T record) => Json(JsonText.Write(record), HttpStatusCode.OK);

    public static WebAnswer Json(JsonNode document, HttpStatusCode status = HttpStatusCode.OK) =>
        Json(document.ToJsonString(), status);

    private static WebAnswer Json(string text, HttpStatusCode status) =>
        new(Encoding.UTF8.GetBytes(text), status) { Headers = { ["Content-Type"] = "application/json" } };
}
