namespace Gloamcraft.Client;

/// <summary>The sounds of standard buttons.</summary>
public static class AudioUtil
{
    /// <summary>Returns a listener for a control's press event. It plays the sound when the pointer is pressed.</summary>
    public static GenericEventListener OnPress(string audioEvent) => args =>
    {
        if (args is PressArgs { IsDown: true })
            AudioSystem.PostEvent(audioEvent);
    };

    public static GenericEventListener OnGenericButtonPress { get; } = OnPress(GuiAudioSettingsZL.GenericButtonPress);

    public static GenericEventListener OnBackButtonPress { get; } = OnPress(GuiAudioSettingsZL.BackButtonPress);

    public static void PostGenericButtonReleased() => AudioSystem.PostEvent(GuiAudioSettingsZL.GenericButtonRelease);

    public static void PostBackButtonReleased() => AudioSystem.PostEvent(GuiAudioSettingsZL.BackButtonRelease);

    public static void PostBackButtonPressed() => AudioSystem.PostEvent(GuiAudioSettingsZL.BackButtonPress);
}
