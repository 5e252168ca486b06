namespace Gloamcraft.Client;

/// <summary>The button of a network: green when linked, and dim under a spinner while that changes.</summary>
public sealed class SettingsButtonComponent : NGroup
{
    private const float WaitingAlpha = 0.25f;

    [Authored(Required = true)] private NGroup contentGroup;
    [Authored] private SpinnerZl? spinner;

    public void ShowLinked(bool isLinked)
    {
        contentGroup.MainLabelAsLocalizedLabel!.KeyTemplate = isLinked ? "settings_tab_connected" : "settings_tab_connect";
        contentGroup.Background!.Sprite!.SpriteName = isLinked ? "ui_btn_green_regular" : "ui_btn_blue_regular";
    }

    public void ShowSpinner()
    {
        (contentGroup.Enabled, contentGroup.Alpha) = (false, WaitingAlpha);
        spinner?.Show();
    }

    public void HideSpinner()
    {
        (contentGroup.Enabled, contentGroup.Alpha) = (true, 1f);
        spinner?.Hide();
    }
}
