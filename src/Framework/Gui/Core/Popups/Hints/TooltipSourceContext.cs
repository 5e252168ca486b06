namespace Gloamcraft.Framework;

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
