namespace Gloamcraft.Framework;

/// <summary>The header of a drop-down menu. Its item is a localization key.</summary>
public class NDropDownButtonRenderer : NRenderer
{
    /// <summary>Visible while the list is open.</summary>
    [Authored] private NComponent? activeSprite;
    [Authored] private NComponent? inactiveSprite;

    public void SetActive(bool active)
    {
        if (!activeSprite.Alive() || !inactiveSprite.Alive())
            return;
        activeSprite.VisibleAndEnabled = active;
        inactiveSprite.VisibleAndEnabled = !active;
    }

    public void SetStringData(string? text)
    {
        if (MainLabelAsLocalizedLabel is { } label)
            label.KeyTemplate = text;
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        SetStringData(Data as string);
    }
}
