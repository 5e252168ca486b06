using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Gui.Scenes;

/// <summary>
/// Shows a hint at each corner and side of the screen. The box must stay on the screen, and the arrow must point to its button.
/// </summary>
public sealed class Hints : GuiScene
{
    private readonly List<ButtonZl> buttons = [];

    protected override void Build(NRoot root)
    {
        root.SetLayout<NAbsoluteLayout>();
        buttons.Clear();
        string[] texts =
        [
            "Short", "The treasury. What the chests hold comes here first.", LongGerman + " " + LongGerman, Arabic + " " + Arabic,
            "In the middle there is room on every side.", Japanese + Japanese, "Down here",
            "And here the box goes up.", LongGerman,
        ];
        for (var i = 0; i < 9; i++)
        {
            var x = i % 3 * 0.5f;
            var y = i / 3 * 0.5f;
            var text = texts[i];
            var button = Add<ButtonZl>(root, "UIPrefabs/Common/IconButton");
            var place = button.AddSettings<NLayoutSettings>();
            place.LeftOffset.SetAbsolute(x * (Screen.Width - button.Width - 20f) + 10f);
            place.TopOffset.SetAbsolute(y * (Screen.Height - button.Height - 20f) + 10f);
            var direction = i switch { 1 => ArrowDirection.Up, 7 => ArrowDirection.Down, _ => ArrowDirection.Unspecified };
            button.Subscribe(
                MouseEvents.OnClick, () => HintOverlay.Instance.ShowHintAtNComponent(button, text, direction: direction));
            buttons.Add(button);
        }
    }

    protected override void Act(Hand hand)
    {
        for (var i = 0; i < buttons.Count; i++)
        {
            hand.Tap(buttons[i]);
            hand.Wait(40);
            hand.Look((i + 1).ToString());
            hand.TapAt(Screen.Width * 0.3f, Screen.Height * 0.3f);
            hand.Wait(40);
        }
    }
}
