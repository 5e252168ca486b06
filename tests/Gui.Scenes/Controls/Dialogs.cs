/*
 * Connects three contents of a dialog into a circle: a click on the basic one opens the small one,
 * that one opens the large one, and the large one shrinks the dialog again. `Act` goes round once.
 */
namespace Gloamcraft.Gui.Scenes;

/// <summary>Shows a dialog whose size follows its contents.</summary>
public sealed class Dialogs : GuiScene
{
    private ExpandableDialog dialog = null!;

    protected override void Build(NRoot root)
    {
        root.SetLayout<NAbsoluteLayout>();
        dialog = Add<ExpandableDialog>(root, "Scenes/Dialog");
        dialog.FindChildByPath(["Basic"])!.Subscribe(MouseEvents.OnClick, () => dialog.ExpandDialog(0));
        dialog.FindChildByPath(["Small"])!.Subscribe(MouseEvents.OnClick, () => dialog.ExpandDialog(1));
        dialog.FindChildByPath(["Large"])!.Subscribe(MouseEvents.OnClick, dialog.ShrinkDialog);
    }

    protected override void Act(Hand hand)
    {
        hand.Tap(dialog.BasicContent!);
        hand.Wait(26);
        hand.Look("growing");
        hand.Wait(60);
        hand.Look("small");
        // `ExpandedContent` is read anew for each tap, because it has to be the small content here
        // and the large one below.
        hand.Tap(dialog.ExpandedContent!);
        hand.Wait(60);
        hand.Look("large");
        Hand.Expect(1, dialog.ExpandedContentIndex, "the content");
        hand.Tap(dialog.ExpandedContent!);
        hand.Wait(60);
        Hand.Expect(!dialog.IsOpen, "it shrinks again");
    }
}
