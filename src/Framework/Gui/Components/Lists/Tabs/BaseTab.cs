namespace Gloamcraft.Framework;

/// <summary>The content of one tab.</summary>
public class BaseTab : NGroup
{
    [Authored] private string? tabTitle;
    [Authored] private bool useAlternativeKeyIfStringDontFit;
    private bool tabActive;

    /// <summary>The localization key or text of the tab's button.</summary>
    public string? Title { get => tabTitle; set => tabTitle = value; }
    public bool UseAlternativeStringIfKeyDontFit
    {
        get => useAlternativeKeyIfStringDontFit;
        set => useAlternativeKeyIfStringDontFit = value;
    }

    public bool TabActive
    {
        get => tabActive;
        set
        {
            if (value)
                Show();
            else
                Hide();
        }
    }

    /// <summary>A value of an enumeration that the screen defines. Tabs that are found by their type must override it.</summary>
    public virtual Enum TabType => throw new NotImplementedException();

    public virtual void Subscribe()
    {
    }

    public virtual void Unsubscribe()
    {
    }

    public virtual void Show() => SetActive(true);

    public virtual void Hide() => SetActive(false);

    protected override void EngineDestroy()
    {
        Unsubscribe();
        base.EngineDestroy();
    }

    private void SetActive(bool active)
    {
        tabActive = active;
        Enabled = active;
        Visible = active;
    }
}
