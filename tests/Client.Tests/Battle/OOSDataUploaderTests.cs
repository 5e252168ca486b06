/*
 * Sends one out-of-sync report to a local server, whose address comes from settings loaded in the
 * test, and compares the posted form literally.
 */
namespace Gloamcraft.Client.Tests;

public sealed class OOSDataUploaderTests : IDisposable
{
    private readonly Stage stage = new();

    public void Dispose()
    {
        _ = new LocationSettingsZL();
        stage.Dispose();
    }

    [Fact]
    public void Diverged_battle_is_uploaded_to_the_configured_URL()
    {
        using var server = new SettingsServer((200, ""));
        var settings = $$"""{ "Locations": { "OutOfSyncUploadUrl": "{{server.Url}}" } }""";
        Assert.True(DynamicSettingsManager.Instance.LoadGeneralSettings(settings, false));
        OOSDataUploader.UploadData("b7", "Ann", "1.0", "Ann", null, "40", "a&b");
        // The upload finishes later than the call, so the stage keeps running until the form
        // arrives. A null name is sent as an empty field, and the & in the data as %26, or it
        // would start a new field.
        stage.Until(() => server.Forms.Count == 1);
        Assert.Equal(
            "battleId=b7&currentUser=Ann&versionName=1.0&leftUsername=Ann&rightUsername=&tick=40&data=a%26b&buildType=PRODUCTION",
            server.Forms[0]);
    }
}
