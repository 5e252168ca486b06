using System.Collections;
using System.Linq;
using System.Text.Json;

namespace Gloamcraft.Framework;

/// <summary>
/// Sends HTTP requests. The callback gets the finished request even when it has failed. Headers and fields are passed as one list
/// that alternates keys and values.
/// </summary>
public sealed class HTTPRequest : GenericSceneSingleton<HTTPRequest>
{
    public enum RequestType
    {
        Get = 0,
        Post = 1,
    }

    public void SendRequest(string url, IReadOnlyList<string> keyDataPairs, RequestType requestType, Action<WebRequest>? callback)
    {
        if (requestType == RequestType.Post)
        {
            Await(WebRequest.Post(
                url, keyDataPairs.Chunk(2).Select(pair => KeyValuePair.Create(pair[0], pair.ElementAtOrDefault(1) ?? ""))),
                callback);
        }
        else
        {
            SendGetRequestWithHeaders(url, null, keyDataPairs, callback);
        }
    }

    /// <summary>Sends a GET request. Keys and values are not escaped.</summary>
    public void SendGetRequestWithHeaders(
        string url, IReadOnlyDictionary<string, string>? headers, IReadOnlyList<string> keyDataPairs,
        Action<WebRequest>? callback)
    {
        var query = keyDataPairs.Chunk(2).Select(pair => pair is [var key, var value] ? $"{key}={value}&" : $"{pair[0]}=");
        Await(WebRequest.Get($"{url}?{string.Concat(query)}", headers), callback);
    }

    public void SendPostJsonRequestWithHeaders(
        string url, IReadOnlyDictionary<string, string>? headers, IReadOnlyDictionary<string, object?> data,
        Action<WebRequest>? callback) =>
        Await(WebRequest.Post(url, JsonSerializer.SerializeToUtf8Bytes(data), headers), callback);

    private void Await(WebRequest request, Action<WebRequest>? callback)
    {
        IEnumerator Wait()
        {
            yield return request;
            callback?.Invoke(request);
        }

        StartRoutine(Wait());
    }
}
