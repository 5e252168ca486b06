/*
 * Starts a tween, a timer and a queued action in one Stage, disposes it before they can run, and
 * checks that a second Stage in the same process does not execute them, although they were
 * registered through static classes.
 */
namespace Gloamcraft.Framework.Tests;

public class RestartTests
{
    private readonly List<string> trace = [];

    [Fact]
    public void Timers_and_tweens_of_one_run_do_not_continue_in_the_next()
    {
        using (var first = new Stage())
        {
            first.Step();
            NAnimator.AddAnimation(_ => trace.Add("tween"), EasingFunctions.Linear, 0f, 1f, 1f);
            NTimer.Start(0, () => trace.Add("timer"));
            MainThreadInvoker.Invoke(() => trace.Add("queued"));
        }
        using var second = new Stage();
        second.Step(0.1, 3);
        Assert.Empty(trace);
    }
}
