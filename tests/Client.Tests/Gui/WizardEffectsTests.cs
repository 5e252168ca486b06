/*
 * Shows a click blocker and a screen flash together and checks that the panel drawing the flash
 * has a greater depth than the one drawing the blocker's text.
 */
namespace Gloamcraft.Client.Tests;

public sealed class WizardEffectsTests
{
    [Fact]
    public void Screen_flash_covers_the_text_of_a_click_blocker()
    {
        using var stage = new LayoutStage();
        var blocker = ClickBlocker.Create();
        WizardEffects.FlashScreen(fadeIn: 0.1f, fadeOut: 0.1f, hold: 1);
        stage.Host.Step(frames: 2);

        var flash = Assert.Single(SceneObject.FindComponents<ScreenFlash>()).MyComponent;
        Assert.True(flash.PanelThatDrawsMe!.depth > blocker.TapToContinueLabel.PanelThatDrawsMe!.depth);
    }
}
