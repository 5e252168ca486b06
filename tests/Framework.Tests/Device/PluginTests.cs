using Gloamcraft.Client;

namespace Gloamcraft.Framework.Tests;

public sealed class PluginTests : IDisposable
{
    private const string Facts = "eu.vorhale.common.android.controllers.PlatformVersionController";

    private readonly TestHost host = TestHost.Start(HostMode.None, start: ClientProgram.Start);

    public void Dispose()
    {
        DevicePlugin.IsInstalled = true;
        host.Dispose();
    }

    private static NAndroidJavaObject Activity => NAndroidJavaObject.GetEngineActivitySafe();

    /// <summary>
    /// The text is split at its first dollar sign, so "a:b$c$d" keeps "c$d" as its parameter.
    /// Without a dollar sign, all of it is the id.
    /// </summary>
    [Theory]
    [InlineData("a:b$c$d", "a:b", "c$d")]
    [InlineData("abc", "abc", "")]
    [InlineData("$x", "", "x")]
    public void Native_callback_calls_each_handler_of_its_id_once(string text, string id, string parameter)
    {
        var heard = new List<string>();
        NativeCallbacks.Subscribe(id, heard.Add);
        NativeCallbacks.Subscribe(id, heard.Add);
        NativeCallbacks.ExecuteByNativeCode(text);
        // Each heard.Add makes a new delegate, but delegates with the same target and method are
        // equal, so this one removes the handler.
        NativeCallbacks.Unsubscribe(id, heard.Add);
        NativeCallbacks.ExecuteByNativeCode(text);
        Assert.Equal([parameter], heard);
    }

    [Fact]
    public void Plugin_answers_at_once_or_in_a_later_frame()
    {
        var facts = new NAndroidJavaClass(Facts);
        Assert.Equal(SystemInformation.DeviceModel, facts.CallStaticSafe<string>("getModel", Activity));
        var permissions =
            NAndroidJavaObject.GetSingletonInstanceSafe("eu.vorhale.common.android.utils.PermissionRequester", "getInstance");
        Assert.True(permissions.CallSafe<bool>("isPermissionGranted", Activity, 4));

        var heard = new List<string>();
        NativeCallbacks.Subscribe("DeviceInfo:DeviceIdFound", heard.Add);
        facts.CallStaticSafe("obtainAdvertisingId", Activity);
        // The answer must not come within the call itself, only with the frames that follow.
        Assert.Empty(heard);
        host.Step(frames: 2);
        NativeCallbacks.Unsubscribe("DeviceInfo:DeviceIdFound", heard.Add);
        Assert.Equal([SystemInformation.DeviceId], heard);
    }

    [Fact]
    public void Plugin_errors_are_thrown_or_logged_and_a_missing_plugin_causes_none()
    {
        var errors = new List<string>();
        void Note(string message, string stackTrace, string? tag, object? context) => errors.Add(message);
        NLog.AddFatalErrorHandler(Note);
        // The error from the safe call below is announced to the host beforehand.
        host.Expect("getNothing");
        var facts = new NAndroidJavaClass(Facts);
        Assert.Throws<MissingMethodException>(() => facts.CallStatic<int>("getNothing"));
        // The safe variant logs the exception and returns the default value.
        Assert.Equal(0, facts.CallStaticSafe<int>("getNothing"));

        // Without the plugin even the variant that throws returns null quietly.
        DevicePlugin.IsInstalled = false;
        Assert.Null(facts.CallStatic<string>("getModel", Activity));
        Assert.False(NAndroidJavaObject.GetSingletonInstanceSafe("none", "getInstance").CallSafe<bool>("getNothing"));
        NLog.RemoveFatalErrorHandler(Note);
        // The single entry belongs to the safe call; neither the thrown exception nor the missing
        // plugin was logged.
        Assert.Contains($"Error while calling static method/property getNothing of class {Facts}:", Assert.Single(errors));
    }
}
