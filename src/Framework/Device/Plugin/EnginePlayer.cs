namespace Gloamcraft.Framework;

/// <summary>On a phone the plug-in needs the activity that hosts the game. It also leads to the battery.</summary>
[PluginClass(Name)]
internal sealed class EnginePlayer
{
    public const string Name = "eu.vorhale.engine.Player";

    public static readonly EnginePlayer CurrentActivity = new();

    public BatteryBroadcast? RegisterReceiver(object? receiver, string action) =>
        action == BatteryBroadcast.Action && Services.Battery.Read() is { } reading ? new BatteryBroadcast(reading) : null;

    public BatteryManager? GetSystemService(string name) => name == BatteryManager.Name ? new BatteryManager() : null;
}
