namespace Gloamcraft.Framework;

/// <summary>Vibrates the device, unless the player has disabled it.</summary>
public static class VibrationUtils
{
    private const string VibrationsEnabledPrefsKey = "VibrationsEnabled";

    public static bool VibrationsEnabled
    {
        get => Stored.GetValueOrDefault(true);
        set => Stored.Value = value;
    }

    private static IPlayerPrefsVariable<bool> Stored => PlayerPrefVariables.GetBool(VibrationsEnabledPrefsKey);

    public static void Vibrate()
    {
        if (VibrationsEnabled)
            Services.Motion.Vibrate();
    }
}
