namespace Gloamcraft.Framework;

/// <summary>What the settings server wants to know of a telephone. A desktop has none of it.</summary>
[PluginClass(Name)]
internal static class HardwareController
{
    public const string Name = "eu.vorhale.common.android.controllers.HardwareController";

    public static bool HasSimCard() => false;

    public static bool HasSDCard() => false;

    public static string? Manufacturer() => null;

    public static int EglVersion() => 0;

    public static int AndroidVersionCode() => 0;
}
