using Gloamcraft.Platform;

namespace Gloamcraft.Gui.Scenes;

/// <summary>A text whose background shows whether the cell is selected.</summary>
public sealed class SelectableCell : SimpleStringRenderer
{
    [Authored] private string selected = "";
    [Authored] private string notSelected = "";

    public override void Select() => Background!.Sprite!.SpriteName = selected;

    public override void Deselect() => Background!.Sprite!.SpriteName = notSelected;
}
