/*
 * Shows a tab's title on its button: when the data is a BaseTab, DataChanged passes it to
 * FillWithTab, while SetWidth and SetLabelFontSize adjust the button's size and text and do
 * nothing if the button is missing.
 */
namespace Gloamcraft.Framework;

/// <summary>The button of a tab.</summary>
public class TabButtonRenderer : NRenderer
{
    public enum ColorScheme
    {
        White = 0,
        Gray = 1,
        Black = 2,
    }

    [Authored] protected NGroup? tabButton;

    public virtual void UpdateVisualsAndStates(ColorScheme colorScheme)
    {
    }

    public virtual void FillWithTab(BaseTab tab)
    {
        if (tabButton.OrNull()?.MainLabel is not { } label)
            return;
        // A localized label gets the title as a key template, whereas another label shows it as it
        // is.
        if (label is NLocalizedLabel localized)
        {
            localized.KeyTemplate = tab.Title;
            localized.UseAlternativeKeyIfStringDontFit = tab.UseAlternativeStringIfKeyDontFit;
        }
        else if (label.Label is { } widget)
        {
            widget.Text = tab.Title;
        }
    }

    /// <summary>0 keeps the current width.</summary>
    public void SetWidth(float width)
    {
        if (width <= 0f || !tabButton.Alive())
            return;
        tabButton.Width = width;
        tabButton.Parent?.ForceResize();
    }

    public void SetLabelFontSize(int size)
    {
        if (tabButton.OrNull()?.MainLabel?.Label is not { } label || label.OriginalFontSize == size)
            return;
        label.OriginalFontSize = size;
        label.MarkAsChanged(true);
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        // Data of another type leaves the previous title on the button.
        if (Data is BaseTab tab)
            FillWithTab(tab);
    }
}
