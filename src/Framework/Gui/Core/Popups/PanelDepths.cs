namespace Gloamcraft.Framework;

/// <summary>The ranges of panel depths, and fixed depths above them. They are conventions that no code enforces.</summary>
public class PanelDepths : GenericSingleton<PanelDepths>
{
    protected PanelDepths()
    {
    }

    public int SceneMinimum { get; set; } = -100;
    public int SceneMaximum { get; set; } = 99;

    /// <summary>The first depth that is assigned to popups.</summary>
    public int PopupMinimum { get; set; } = 100;
    public int PopupMaximum { get; set; } = 150;
    public int HintOverlayLayer { get; set; } = 164;
    public int TooltipOverlayLayer { get; set; } = 165;
    public int DraggableCloneLayer { get; set; } = 170;
    public int ToastLayer { get; set; } = 174;
    public int MaximumPanelDepth { get; set; } = 197;
}
