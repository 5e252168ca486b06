/*
 * Rewrites the label whenever the counter raises FpsUpdated, so the text changes once per interval
 * and not per frame.
 */
namespace Gloamcraft.Framework;

/// <summary>Shows the frame rate of a counter in a label.</summary>
public sealed class FPSGuiManager : SceneBehaviourExtender
{
    [Authored] private NLabel? fpsLabel;
    [Authored(Required = true)] private FPSCounter fpsCounter;

    protected override void EngineStart() => fpsCounter.FpsUpdated += Show;

    /// <summary>
    /// Ends the subscription so that the counter no longer calls a destroyed label manager.
    /// </summary>
    protected override void EngineDestroy() => fpsCounter.OrNull()?.FpsUpdated -= Show;

    private void Show(float fps) => fpsLabel.OrNull()?.Label?.Text = fps.ToString("f2", NLocalization.Numbers) + " fps";
}
