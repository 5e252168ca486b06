namespace Gloamcraft.Client;

/// <summary>The button of a tab, with an icon, a name and a badge. It looks different while its tab is selected.</summary>
public class TabButtonRendererZl : NRenderer
{
    private const string ActiveSprite = "ui_tabs_btn_active_reg";
    private const string InactiveSprite = "ui_tabs_btn_inactive_reg";

    [Authored] private protected NComponent? SelectedArrows;
    [Authored] private NComponent? icon;
    [Authored] private NotificationGroupZl? notificationGroup;

    public override void Select()
    {
        base.Select();
        notificationGroup.OrNull()?.OnViewed();
        Show(ActiveSprite, true);
    }

    public override void Deselect()
    {
        base.Deselect();
        Show(InactiveSprite, false);
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data == null)
            return;
        var tab = (UITab)Data;
        if (icon.OrNull()?.Sprite is { } sprite)
            sprite.SpriteName = tab.IconSpriteName;
        MainLabelAsLocalizedLabel?.KeyTemplate = tab.TitleLocalizationKey;
        if (notificationGroup.Alive())
            notificationGroup.Data = tab.NotificationType;
        if (Background?.Sprite is { } background)
            background.SpriteName = InactiveSprite;
    }

    private void Show(string backgroundSprite, bool arrows)
    {
        if (Background?.Sprite is { } background)
            background.SpriteName = backgroundSprite;
        if (SelectedArrows.Alive())
            SelectedArrows.Visible = arrows;
    }
}
