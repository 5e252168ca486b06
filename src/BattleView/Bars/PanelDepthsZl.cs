namespace Gloamcraft.BattleView;

/// <summary>The panel depths of the GUI toolkit and those that this game adds.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(PanelDepths))]
public class PanelDepthsZl : PanelDepths
{
    public PanelDepthsZl()
    {
        HintOverlayLayer = 193;
        DraggableCloneLayer = 194;
    }

    /// <summary>Null if the depths have another class.</summary>
    public static new PanelDepthsZl? Instance => PanelDepths.Instance as PanelDepthsZl;

    public int HudGui { get; set; } = -1;
    public int Map2DGui { get; set; } = -2;
    public int TutorialArrow { get; set; } = 141;
    public int TutorialHint1 { get; set; } = 142;
    public int TutorialHint2 { get; set; } = 143;
    public int TutorialBackground { get; set; } = 150;
    public int TutorialHand { get; set; } = 192;
    public int FlyingCurrencyLayer { get; set; } = 195;
}
