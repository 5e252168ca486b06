namespace Gloamcraft.Client;

/// <summary>
/// Shows a line of text above the battlefield that explains why a card was not cast. A new text replaces the previous one.
/// </summary>
public class BattleToaster : PseudoSingleton<BattleToaster>
{
    /// <summary>Positioned at the top centre of its parent.</summary>
    [Authored(Required = true)] private NLabel toastLabel;

    [Authored] private float lingerDuration = 4f;
    [Authored(Required = true)] private AnimationCurve alphaCurve;
    [Authored(Required = true)] private AnimationCurve positionCurveX;
    [Authored] private float amplitudeX = 8f;
    [Authored(Required = true)] private AnimationCurve positionCurveY;

    private float age;

    public string? CurrentToast { get; private set; }

    /// <summary>Has no effect outside a battle.</summary>
    public static void Toast(string text)
    {
        if (Instance is not { } toaster)
            return;
        toaster.Begin(text);
        TutorialHintRenderer.Hide();
    }

    public static void Hide() => Instance?.End();

    protected override void EngineUpdate()
    {
        if (CurrentToast == null)
            return;
        var progress = (age += Clock.FrameTime) / lingerDuration;
        if (progress > 1f)
        {
            End();
            return;
        }
        toastLabel.Alpha = alphaCurve.Evaluate(progress);
        var swing = Dimension.ScaledPixelsToReal(positionCurveX.Evaluate(progress) * amplitudeX);
        toastLabel.MoveTo((toastLabel.Parent!.Width - toastLabel.Width) / 2f + swing,
            Dimension.ScaledPixelsToReal(positionCurveY.Evaluate(progress)));
    }

    private void Begin(string text)
    {
        CurrentToast = text;
        age = 0f;
        toastLabel.Alpha = 0f;
        toastLabel.Label!.Text = text;
        toastLabel.Label.ProcessTextImmediately();
    }

    private void End()
    {
        toastLabel.Alpha = 0f;
        CurrentToast = null;
    }
}
