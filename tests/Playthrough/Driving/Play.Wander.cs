/*
 * Plays at random and reports the last moves if an error occurs. Wander repeats Stray, which
 * chooses a deed, tells it, does it and pauses; StrayWithPointer handles taps, drags and wheel
 * turns. The choices come from one Random, so a seed repeats a run as long as the screens offer
 * the same components in the same order.
 */
namespace Gloamcraft.Playthrough;

/// <summary>A player without a plan.</summary>
public sealed partial class Play
{
    private static readonly string[] Scribbles =
        [
            "a", "Merlin\n", "[FF0000]red[-] {0} <b>", "  ", "\b\b\b", "Grüße, Привет, 日本語\n", new('W', 200),
            "' OR 1=1 --\n", "42\n",
        ];

    [Step("wander SEED COUNT", "presses, drags, types and goes back at random; it declines to quit")]
    public Play Wander(int seed, int count)
    {
        var random = new Random(seed);
        var trail = new Queue<string>();
        for (var move = 1; move <= count; move++)
        {
            try
            {
                // A deed is told before it is done, so the one that fails is the last line of the
                // report.
                Stray(random, deed => trail.Enqueue($"  {move} at {Scene}: {deed}"));
            }
            catch (Exception error) when (error is PlayException or LoggedErrorException)
            {
                throw new PlayException($"{error.Message}\nThe last moves:\n{string.Join('\n', trail)}");
            }
            // A move adds one line, so removing one is enough to keep the last 12.
            if (trail.Count > 12)
                trail.Dequeue();
        }
        return this;
    }

    private void Stray(Random random, Action<string> tell)
    {
        // This comes before the random choice, so that no stray press can confirm the exit.
        if (Sees(NLocalization.Get("Confirm_exit_text")))
        {
            tell("decline to quit");
            Back();
        }
        else if (random.Next(100) is var dice && dice < 5)
        {
            tell("back");
            Back();
        }
        else if (dice < 10)
        {
            var text = Scribbles[random.Next(Scribbles.Length)];
            tell("type " + text.Trim());
            Type(text);
        }
        else
        {
            StrayWithPointer(random, dice, tell);
        }
        // Mostly impatient, so that presses fall into animations and between request and answer.
        Step(random.Next(4) == 0 ? 1 : random.NextDouble() * 0.3);
    }

    private void StrayWithPointer(Random random, int dice, Action<string> tell)
    {
        var anywhere = new Vector2(random.Next(Screen.Width), random.Next(Screen.Height));
        var pressable = Sight.Seen().FindAll(Sight.CanBePressed);
        // Here dice is 10 to 99: 10 to 13 taps a random point, 14 to 77 a pressable component, 78
        // to 95 drags, and 96 to 99 turns the wheel. If nothing can be pressed, the random point
        // is used instead.
        var chosen = dice < 14 || pressable.Count == 0 ? null : pressable[random.Next(pressable.Count)];
        var point = chosen == null ? anywhere : Sight.Reach(chosen)!.Value;
        var name = chosen == null ? $"{point.x},{point.y}" : Sight.NameOf(chosen);
        if (dice >= 96)
        {
            tell("wheel " + name);
            Wheel($"{(int)point.x},{(int)point.y}", random.Next(-5, 6));
        }
        else if (dice >= 78)
        {
            tell($"drag {name} {anywhere.x},{anywhere.y}");
            Drag(point, anywhere);
        }
        else
        {
            tell("tap " + name);
            Tap(point);
        }
    }
}
