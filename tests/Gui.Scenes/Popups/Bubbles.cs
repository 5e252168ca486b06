/*
 * Spreads four buttons over the screen, each of which opens the same speech bubble with its own
 * text. Act taps them in turn and checks only that the bubble has chosen some direction; whether
 * it suits the place is left to the pictures.
 */
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Gui.Scenes;

/// <summary>Shows a speech bubble that chooses its side of the tapped component.</summary>
public sealed class Bubbles : GuiScene
{
    private readonly List<ButtonZl> buttons = [];
    private HintGroup bubble = null!;

    protected override void Build(NRoot root)
    {
        root.SetLayout<NAbsoluteLayout>();
        buttons.Clear();
        string[] texts = ["To the right there is room.", LongGerman + " " + LongGerman, Arabic + " " + Arabic, Japanese];
        for (var i = 0; i < 4; i++)
        {
            var x = new[] { 0f, 1f, 0.5f, 1f }[i];
            var text = texts[i];
            var button = Add<ButtonZl>(root, "UIPrefabs/Common/IconButton");
            var place = button.AddSettings<NLayoutSettings>();
            // Subtracting the button and 20 leaves a margin of 10 on both sides. A share of 0
            // gives 10, and a share of 1 ends 10 before the right edge.
            place.LeftOffset.SetAbsolute(x * (Screen.Width - button.Width - 20f) + 10f);
            place.TopOffset.SetAbsolute(i / 3f * (Screen.Height - button.Height - 20f) + 10f);
            // The button and the text are locals of this round, so each handler keeps its own. The
            // bubble is a field read at the click, and may be created after the loop.
            button.Subscribe(MouseEvents.OnClick, () => bubble.ShowHintAtNComponent(button, text, animate: true));
            buttons.Add(button);
        }
        bubble = Add<HintGroup>(root, "UIPrefabs/Hint/Bubble");
    }

    protected override void Act(Hand hand)
    {
        for (var i = 0; i < buttons.Count; i++)
        {
            hand.Tap(buttons[i]);
            hand.Wait(40);
            Hand.Expect(bubble.CurrentDirection != ArrowDirection.Unspecified, "an arrow");
            hand.Look((i + 1).ToString());
        }
    }
}
