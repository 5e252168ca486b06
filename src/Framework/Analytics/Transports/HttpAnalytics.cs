using System.Collections;
using System.IO;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>
/// Sends each message as an HTTP POST and ignores the responses, except for the server's time, which it requests once. The game
/// uses <see cref="TcpAnalytics"/>.
/// </summary>
[InjectInstantiator(InjectionOrder.Util)]
public class HttpAnalytics : AnalyticsBase
{
    private static readonly NLogger Logger = new("Analytics");
    private static readonly KeyValuePair<string, string>[] BatchHeaders = [new("Event-Source", "client")];

    private string root = "";

    /// <summary>Returns the base address. Only connections within this machine may use HTTP without TLS.</summary>
    public static string RootOf(string address, int port) =>
        $"{(new Uri($"https://{address}").IsLoopback ? "http" : "https")}://{address}:{port}/";

    public override void StartAnalytics(string address, int port)
    {
        root = RootOf(address, port);
        MainThreadInvoker.StartRoutine(SynchronizeTime());
    }

    protected override void SendImpl(Event tracked) => Post("trackEvent", tracked);

    protected override void SendBatchImpl(BatchEventRequest request) => Post("trackEvents", request, BatchHeaders);

    protected override void PopulateCommStackSpecificFields(Event tracked)
    {
        tracked.deviceGuid = AnalyticsIdsProvider.GetDeviceGuid();
        tracked.platformId = StoreData.Instance.PlatformId;
    }

    private WebRequest Post(string path, object message, KeyValuePair<string, string>[]? headers = null) =>
        WebRequest.Post(root + path, SerializationStrategy.Serialize(message), headers);

    private IEnumerator SynchronizeTime()
    {
        var request = Post("timestampSync", TimestampSyncRequest());
        yield return request;
        // A failed request has an empty body, which would be read as a time difference of 0.
        if (request.Error == null)
            OnTimeSyncResponse(request.Body);
    }

    private void OnTimeSyncResponse(byte[] body)
    {
        try
        {
            var about = new Message { HandlerCode = HandlerCodeAnalytics.TimeStampRequest };
            SyncTime((TimestampSyncResponse)SerializationStrategy.Deserialize(body, about)!);
        }
        catch (InvalidDataException error)
        {
            Logger.FatalError("The analytics server's time cannot be read.", error);
        }
    }
}
