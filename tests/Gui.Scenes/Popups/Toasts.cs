using Gloamcraft.Client;

namespace Gloamcraft.Gui.Scenes;

/// <summary>Shows messages that appear one after the other and disappear by themselves.</summary>
public sealed class Toasts : GuiScene
{
    private static readonly string[] Messages =
    [
        "Your deck is saved.", LongGerman + " " + LongGerman + " " + LongGerman + " " + LongGerman, Arabic, Japanese,
    ];

    private ButtonZl button = null!;

    protected override void Build(NRoot root)
    {
        var column = Columns(root, 1f)[0];
        button = Add<ButtonZl>(column, "UIPrefabs/Common/BlueButton", "Four toasts");
        button.Subscribe(MouseEvents.OnClick, () => Array.ForEach(Messages, Toaster.Toast));
    }

    protected override void Act(Hand hand)
    {
        hand.Tap(button);
        for (var i = 0; i < Messages.Length; i++)
        {
            hand.Wait(40);
            var view = Toaster.Instance.ToastViewComponent;
            Hand.Expect(Messages[i], view.MainLabel!.Label!.OriginalText!, "the message");
            Hand.Expect(1f, view.Alpha, "its alpha");
            hand.Look((i + 1).ToString());
            // A click anywhere closes the message.
            hand.TapAt(300f, 600f);
            hand.Wait(24);
        }
        Hand.Expect(0f, Toaster.Instance.ToastViewComponent.Alpha, "the alpha at the end");
    }
}
