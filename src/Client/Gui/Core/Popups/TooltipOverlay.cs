namespace Gloamcraft.Client;

/// <summary>Shows the tooltip of the component under a resting pointer.</summary>
[Shell]
public partial class TooltipOverlay
{
    [Shell] public static TooltipOverlay Instance => PeekInstance ??= new TooltipOverlay();

    /// <summary>Null until somebody has shown a tooltip.</summary>
    [Shell] public static TooltipOverlay? PeekInstance { get; private set; }

    [Shell]
    public void ShowTooltip(NComponent source)
    {
    }

    [Shell]
    public void HideTooltip()
    {
    }
}

/// <summary>The component whose tooltip is being timed.</summary>
public struct TooltipSourceContext
{
    private NComponent? component;

    /// <summary>Another component starts the clock anew.</summary>
    public NComponent? Component
    {
        readonly get => component;
        set
        {
            if (ReferenceEquals(value, component))
                return;
            component = value;
            LastComponentUpdateTime = (float)Clock.RealTime;
            TooltipShown = false;
        }
    }

    public float LastComponentUpdateTime { get; private set; }
    public bool TooltipShown { get; set; }
    public readonly float SecondsSinceLastComponentUpdate => (float)Clock.RealTime - LastComponentUpdateTime;
}
