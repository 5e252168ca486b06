/*
 * Checks how Screenshot backdrops cover a GUI group and give it back, with a separate GuiStage for
 * each test. A push returns the backdrop, Pop takes off the newest one, and a fade-out removes its
 * picture without a Pop. Each test ends by requiring that no warning or error was logged.
 */
namespace Gloamcraft.Framework.Tests;

public class BackdropTests
{
    [Fact]
    public void Backdrops_hide_the_screen_behind_them_and_restore_it()
    {
        using var stage = new GuiStage();
        var below = stage.Add<NGroup>();
        var above = stage.Add<NGroup>();
        above.Visible = false;
        var first = Screenshot.Push(below);
        var second = Screenshot.Push(above);
        Assert.False(below.Visible || below.Enabled || above.Enabled);
        Assert.Equal((false, true), (first.SceneObject.Active, second.SceneObject.Active));

        Screenshot.Pop();
        // The group was hidden before its push, yet Pop leaves it visible and enabled.
        Assert.Equal((false, true), (above.Visible, above.Enabled));
        Assert.True(first.SceneObject.Active);
        Screenshot.Pop();
        Assert.True(below.Visible && below.Enabled);
        stage.Step();
        Assert.False(first.Alive() || second.Alive());
        // With no backdrop left, a further Pop must pass without logging anything.
        Screenshot.Pop();
        Assert.Empty(stage.Logged);
    }

    [DisplayFact]
    public void Screen_below_a_removed_backdrop_is_drawn_at_once_and_in_the_next_backdrop()
    {
        using var stage = new GuiStage(HostMode.Hidden);
        var group = stage.Add<NGroup>(width: 1422, height: 800);
        stage.AddSprite("Smooth", group, width: 1422, height: 800);
        stage.Step();
        var uncovered = stage.Draw()(700, 400);
        Screenshot.PushNoVignette(group);
        stage.Step();

        Screenshot.Pop();
        Screenshot.PushNoVignette(group);
        // Only the GUI update runs between this push and the drawing, so the new backdrop must
        // already show the screen that the Pop uncovered.
        stage.RefreshPanels();
        Assert.Equal(uncovered, stage.Draw()(700, 400));

        Screenshot.Pop();
        stage.RefreshPanels();
        Assert.Equal(uncovered, stage.Draw()(700, 400));
        Assert.Empty(stage.Logged);
    }

    [Fact]
    public void Faded_out_screen_removes_its_picture_and_stays_hidden()
    {
        using var stage = new GuiStage();
        var group = stage.Add<NGroup>();
        var ended = false;
        var backdrop = Screenshot.FadeOutScreen(group, false, 0.1f, callback: () => ended = true);
        // Twelve steps of 0.02 s let 0.24 s pass, by which time the callback must have run.
        for (var i = 0; i < 12; i++)
            stage.Step();
        Assert.True(ended);
        Assert.False(backdrop.Alive() || group.Visible);
        Assert.Empty(stage.Logged);
    }
}
