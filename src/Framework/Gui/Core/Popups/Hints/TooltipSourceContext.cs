namespace Gloamcraft.Framework;

/// <summary>The component below the pointer, and the time since which it is there.</summary>
public struct TooltipSourceContext
{
    private NComponent? component;

    /// <summary>Setting another component restarts the time.</summary>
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
