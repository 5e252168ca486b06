/*
 * Fills and fades a card made of two renderers, one for the frame and one for the picture. SetData
 * gives each its texture, and the animation methods only fire triggers on the Animator. A change
 * of GlobalAlpha is stored in the base class and then passed to both renderers.
 */
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>A large 3D card with a light effect for upgrades and purchases.</summary>
public class CardFrameExplosionAnimator : NComponent6D, ICheckedContent
{
    private const float SmallestAlphaChange = 0.0001f;

    private static readonly int ColorId = ShaderProperty.Id("_Color");

    [Authored(Required = true)] private Renderer frameRenderer;
    [Authored(Required = true)] private Renderer mainTextureRenderer;

    public override float GlobalAlpha
    {
        get => base.GlobalAlpha;
        set
        {
            // The comparison is with the last stored value, so skipped tiny steps are not lost:
            // they add up until the difference reaches the threshold.
            if (MathF.Abs(value - base.GlobalAlpha) < SmallestAlphaChange)
                return;
            base.GlobalAlpha = value;
            SetAlpha(value);
        }
    }

    /// <summary>Sets the value only for this renderer, because all cards share their materials.</summary>
    public static void SetAlpha(Renderer renderer, float alpha) =>
        renderer.Overrides().SetColor(ColorId, renderer.SharedMaterial!.GetColor(ColorId).WithAlpha(alpha));

    public void SetAlpha(float alpha)
    {
        SetAlpha(frameRenderer, alpha);
        SetAlpha(mainTextureRenderer, alpha);
    }

    public void SetData(SpellDefinition card)
    {
        mainTextureRenderer.Material!.MainTexture = CardResources.SpellTexture(card.SpellSettings);
        frameRenderer.Material!.MainTexture = CardResources.BigFrameTexture(card.Rarity);
    }

    /// <summary>Plays the effect for an upgrade.</summary>
    public void StartAnimation() => Animator?.SetTrigger("Activate");

    public void BuyAnimation() => Animator?.SetTrigger("Buy");

    /// <summary>
    /// The names must match the triggers fired by StartAnimation and BuyAnimation.
    /// </summary>
    void ICheckedContent.Check(Action<string> report) =>
        GetComponentInChildren<StateMachine>(true).ExpectParameters(report, "Activate", "Buy");
}
