namespace Gloamcraft.Client;

/// <summary>The button that starts a battle.</summary>
public sealed class MainScreenFightButton : ButtonZl, ICheckedContent
{
    private const string GlowTrigger = "Reset";

    [Authored(Required = true)] private StateMachine glowAnimator;
    [Authored(Required = true)] private AnimationCurve scaleCurve;

    /// <summary>Makes the button flash and grow, as if something had flown into it.</summary>
    public void XpVfxGlow()
    {
        glowAnimator.SetTrigger(GlowTrigger);
        AddAnimation(scale => this.ScaleFromCenter(scale), scaleCurve);
    }

    public void Check(Action<string> report) => glowAnimator.ExpectParameters(report, GlowTrigger);
}
