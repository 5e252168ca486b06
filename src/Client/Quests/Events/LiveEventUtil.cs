namespace Gloamcraft.Client;

/// <summary>What the screens of a live event share.</summary>
[Shell]
public static class LiveEventUtil
{
    public static void SetAudioSwitch()
    {
    }
}
