using Gloamcraft.Client;

namespace Gloamcraft.Gui.Scenes;

/// <summary>A tab's button that shows whether it is the chosen one.</summary>
public sealed class TabCell : SimpleStringRenderer
{
    public override void Select() => Background!.Sprite!.SpriteName = "ui_tabs_btn_active_reg";

    public override void Deselect() => Background!.Sprite!.SpriteName = "ui_tabs_btn_inactive_reg";
}
