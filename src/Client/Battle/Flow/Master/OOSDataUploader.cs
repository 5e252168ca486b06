using System.Net.Http;
using System.Threading.Tasks;

namespace Gloamcraft.Client;

/// <summary>Uploads the state of a battle that got out of sync, so that the developers can analyse it.</summary>
public static class OOSDataUploader
{
    private static readonly HttpClient WebClient = new();

    /// <summary>The upload address. If it is null, nothing is uploaded.</summary>
    public static string? uploadURL => (LocationSettings.Instance as LocationSettingsZL)?.OutOfSyncUploadUrl;

    /// <summary>The response is ignored, and a failed upload is not repeated.</summary>
    public static void UploadData(
        string battleId, string? currentUser, string versionName, string? leftUsername, string? rightUsername,
        string tick, string data)
    {
        if (string.IsNullOrEmpty(uploadURL))
            return;
        _ = Post(uploadURL, new Dictionary<string, string>
        {
            ["battleId"] = battleId,
            ["currentUser"] = currentUser ?? "",
            ["versionName"] = versionName,
            ["leftUsername"] = leftUsername ?? "",
            ["rightUsername"] = rightUsername ?? "",
            ["tick"] = tick,
            ["data"] = data,
            ["buildType"] = "PRODUCTION",
        });
    }

    private static async Task Post(string address, Dictionary<string, string> form)
    {
        try
        {
            using var content = new FormUrlEncodedContent(form);
            using var answer = await WebClient.PostAsync(address, content).ConfigureAwait(false);
        }
        catch (Exception)
        {
            // A failed upload is ignored, because the dump is optional.
        }
    }
}
