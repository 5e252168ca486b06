/*
 * Setting Amount writes the text and starts a pulse, which EngineUpdate shrinks each frame until
 * the label is back at scale 1.
 */
namespace Gloamcraft.Client;

/// <summary>A number that grows for a moment whenever it is set.</summary>
public sealed class AnimateAmountIncrease : Component
{
    [Authored(Required = true)] public NLabel AmountLabel;
    [Authored] public float AnimationDuration;
    [Authored] public float ScaleFactor;

    private float progress;

    public int Amount
    {
        get;
        set
        {
            field = value;
            AmountLabel.Label!.Text = value.ToAmountString();
            // With a ScaleFactor of 0.5 the scale starts near 1.25 and the pulse lasts half of
            // AnimationDuration.
            progress = ScaleFactor;
        }
    }

    protected override void EngineUpdate()
    {
        if (progress == 0)
            return;
        progress = Math.Max(0, progress - Clock.FrameTime / AnimationDuration);
        AmountLabel.ScaleFromCenter(1 + progress * ScaleFactor);
    }
}
