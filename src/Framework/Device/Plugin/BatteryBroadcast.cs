namespace Gloamcraft.Framework;

/// <summary>The state of the battery at one moment, as named numbers.</summary>
internal sealed class BatteryBroadcast(BatteryReading reading)
{
    public const string Action = "android.intent.action.BATTERY_CHANGED";

    public int GetIntExtra(string name, int otherwise) => name switch
    {
        "level" => reading.Percent,
        "scale" => 100,
        "temperature" => reading.TenthsOfDegree,
        "voltage" => reading.Millivolts,
        _ => otherwise,
    };
}
