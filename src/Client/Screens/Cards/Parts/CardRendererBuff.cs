/*
 * Refreshes the effect text on each data change and, while visible, at a fixed interval.
 */
namespace Gloamcraft.Client;

/// <summary>Describes the current effect of an active spell.</summary>
public class CardRendererBuff : BaseCardRenderer
{
    [Authored(Required = true)] private NLabel buff;
    [Authored] private float updateInterval = 0.33f;

    private float updateTimer;

    protected override void DataChanged()
    {
        base.DataChanged();
        Redraw();
    }

    protected override void EngineUpdate()
    {
        // The timer counts down only while visible, because the second condition is not evaluated
        // otherwise.
        if (GlobalVisible && (updateTimer -= Clock.FrameTime) <= 0f)
            Redraw();
    }

    private void Redraw()
    {
        updateTimer = updateInterval;
        buff.Label!.Text = BuffDescription;
    }
}
