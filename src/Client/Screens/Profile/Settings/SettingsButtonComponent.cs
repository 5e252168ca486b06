namespace Gloamcraft.Client;

/// <summary>
/// A button that is transparent and shows a spinner while it waits for a response. The button of a linked network is green.
/// </summary>
public sealed class SettingsButtonComponent : NGroup
{
    private const float WaitingAlpha = 0.25f;

    [Authored(Required = true)] private NGroup contentGroup;
    [Authored] private SpinnerZl? spinner;
    [Authored] private string linkKey = "settings_tab_connect", linkedKey = "settings_tab_connected";

    public bool IsWaiting => !contentGroup.Enabled;

    public void ShowLinked(bool isLinked)
    {
        contentGroup.MainLabelAsLocalizedLabel!.KeyTemplate = isLinked ? linkedKey : linkKey;
        contentGroup.Background!.Sprite!.SpriteName = isLinked ? "ui_btn_green_regular" : "ui_btn_blue_regular";
    }

    public void ShowSpinner()
    {
        contentGroup.Enabled = false;
        contentGroup.Alpha = WaitingAlpha;
        spinner?.Show();
    }

    public void HideSpinner()
    {
        contentGroup.Enabled = true;
        contentGroup.Alpha = 1f;
        spinner?.Hide();
    }
}
