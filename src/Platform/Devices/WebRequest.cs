using System.IO;
using System.Net.Http;
using System.Net.Http.Headers;
using System.Text;
using System.Threading;
using System.Threading.Tasks;

namespace Gloamcraft.Platform;

/// <summary>
/// An HTTP request. It runs in the background. The main thread can check its state, or wait for it in a routine.
/// </summary>
public sealed class WebRequest : IOperation
{
    /// <summary>A request fails when no data arrives for this time.</summary>
    private static readonly TimeSpan NoDataTimeout = TimeSpan.FromSeconds(30);

    private static readonly HttpClient Client = new() { Timeout = Timeout.InfiniteTimeSpan };

    private static int running;

    private readonly HttpRequestMessage message;
    private readonly CancellationTokenSource cancellation = new();
    private readonly Dictionary<string, string> answerHeaders = new(StringComparer.OrdinalIgnoreCase);
    private volatile bool isDone;
    private bool aborted;
    private long expected;
    private long received;

    private WebRequest(HttpMethod method, string address, HttpContent? content)
    {
        message = new HttpRequestMessage(method, (Uri?)null) { Content = content };
        Address = address;
    }

    /// <summary>The number of requests that are in progress.</summary>
    public static int Running => Volatile.Read(ref running);

    public string Address { get; }

    public bool IsDone => isDone;

    /// <summary>Completes with the request. It never throws, and is meant for code that waits on another thread.</summary>
    public Task End { get; private set; } = Task.CompletedTask;

    /// <summary>The progress from 0 to 1. It stays 0 while the length of the response is unknown.</summary>
    public float Progress => isDone ? 1 : expected > 0 ? Math.Min(1, (float)Volatile.Read(ref received) / expected) : 0;

    /// <summary>The status code of the response, or 0 when there is none.</summary>
    public int Status { get; private set; }

    /// <summary>The error message, or null when there was no error. All status codes from 400 on are errors.</summary>
    public string? Error { get; private set; }

    public IReadOnlyDictionary<string, string> Headers => answerHeaders;

    public byte[] Body { get; private set; } = [];

    public string Text => Encoding.UTF8.GetString(Body);

    public static WebRequest Get(string address, IEnumerable<KeyValuePair<string, string>>? headers = null) =>
        new WebRequest(HttpMethod.Get, address, null).Start(headers);

    public static WebRequest Post(
        string address, IEnumerable<KeyValuePair<string, string>> form,
        IEnumerable<KeyValuePair<string, string>>? headers = null) =>
        new WebRequest(HttpMethod.Post, address, new FormUrlEncodedContent(form)).Start(headers);

    public static WebRequest Post(string address, byte[] body, IEnumerable<KeyValuePair<string, string>>? headers = null) =>
        new WebRequest(HttpMethod.Post, address, new ByteArrayContent(body)).Start(headers);

    /// <summary>Cancels the request with an error. It does nothing when the request is complete.</summary>
    public void Abort()
    {
        if (isDone)
            return;
        aborted = true;
        cancellation.Cancel();
    }

    private WebRequest Start(IEnumerable<KeyValuePair<string, string>>? headers)
    {
        foreach (var (name, value) in headers ?? [])
        {
            if (!message.Headers.TryAddWithoutValidation(name, value) && message.Content != null)
            {
                message.Content.Headers.Remove(name);
                message.Content.Headers.TryAddWithoutValidation(name, value);
            }
        }
        Interlocked.Increment(ref running);
        End = Task.Run(RunAsync);
        return this;
    }

    private async Task RunAsync()
    {
        try
        {
            message.RequestUri = new Uri(Address, UriKind.Absolute);
            cancellation.CancelAfter(NoDataTimeout);
            using var answer = await Client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, cancellation.Token);
            Note(answer.Headers);
            Note(answer.Content.Headers);
            expected = answer.Content.Headers.ContentLength ?? 0;
            Body = await ReadAsync(answer.Content);
            Status = (int)answer.StatusCode;
            if (Status >= 400)
                Error = $"{Status} {answer.ReasonPhrase}".TrimEnd();
        }
        catch (OperationCanceledException)
        {
            Error = aborted ? "Aborted." : $"No answer within {NoDataTimeout.TotalSeconds:0} seconds.";
        }
        catch (Exception error) when (error is HttpRequestException or IOException or UriFormatException or NotSupportedException
            or InvalidOperationException)
        {
            Error = error.Message;
        }
        finally
        {
            Error ??= Status == 0 ? "The request failed." : null;
            isDone = true;
            Interlocked.Decrement(ref running);
            message.Dispose();
        }
    }

    private void Note(HttpHeaders headers)
    {
        foreach (var (name, values) in headers)
            answerHeaders[name] = string.Join(", ", values);
    }

    private async Task<byte[]> ReadAsync(HttpContent content)
    {
        await using var stream = await content.ReadAsStreamAsync(cancellation.Token);
        var body = new MemoryStream();
        var part = new byte[64 * 1024];
        int count;
        while ((count = await stream.ReadAsync(part, cancellation.Token)) > 0)
        {
            body.Write(part, 0, count);
            Volatile.Write(ref received, body.Length);
            cancellation.CancelAfter(NoDataTimeout);
        }
        return body.ToArray();
    }
}
