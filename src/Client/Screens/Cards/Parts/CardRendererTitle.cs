/*
 * Writes the card's title and fades the label in or out.
 */
namespace Gloamcraft.Client;

/// <summary>The name of a card.</summary>
public class CardRendererTitle : BaseCardRenderer
{
    private const float FadeDuration = 0.4f;

    private bool fadedOut;

    public bool FadedOut
    {
        get => fadedOut;
        set
        {
            if (value == fadedOut)
                return;
            fadedOut = value;
            FadeAnimator.Fade(this, !value, FadeDuration);
        }
    }

    protected override void OnStart()
    {
        base.OnStart();
        // A label that starts transparent counts as faded out; otherwise setting FadedOut to false
        // would be ignored as no change.
        fadedOut |= IsTransparent;
    }

    protected override void DataChanged() => Label!.Text = Card?.Title ?? "";
}
