/*
 * Offers a button for each of five dialogs and collects the answers in one line of text. AddAlert
 * connects a button with its dialog, and the dialog's callback appends the answer to heard and
 * shows it in the label. Act opens and confirms the dialogs one after another, then cancels the
 * first, and compares the whole collected text at the end. Adding a dialog therefore also changes
 * the expected answers.
 */
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Gui.Scenes;

/// <summary>Shows several dialogs on top of each other, and the answers that they return.</summary>
public sealed class Alerts : GuiScene
{
    private readonly List<ButtonZl> buttons = [];
    private NLabel answers = null!;
    private string heard = "";

    protected override void Build(NRoot root)
    {
        var columns = Columns(root, 1f, 1f);
        // Build appends to this list and the handlers append to heard, so a second Build of the
        // same scene has to start with both empty.
        buttons.Clear();
        heard = "";
        AddAlert(
            columns[0], "Question", AlertPopupInfo.CancelConfirmPopup, "Leave the battle?", "The enemy wins if you leave now.");
        AddAlert(
            columns[0], "German", AlertPopupInfo.SavePopup, LongGerman,
            string.Join(
                " ", LongGerman, LongGerman,
                "werden jetzt für alle Zauberlehrlinge gespeichert. Möchtest du wirklich fortfahren?", LongGerman));
        AddAlert(
            columns[0], "Arabic", AlertPopupInfo.YesNoPopup, Arabic,
            Arabic + " " + Arabic + " " + Arabic + " " + Arabic + " " + Arabic);
        AddAlert(
            columns[0], "Japanese", AlertPopupInfo.OkPopup, Japanese,
            Japanese + Japanese + Japanese + Japanese + Japanese + Japanese);
        AddAlert(
            columns[0], "Picture",
            AlertPopupInfo.OkPopup with
            {
                ImageURL = "ui_icon_check",
                ImageAtlas = Content.Load<UIAtlas>("Atlases/GeneralAtlas")
            }, "Well done", "All six tutorials are behind you.");
        answers = Share(Add<NLabel>(columns[1], "UIPrefabs/Common/Text", "No answer yet"));
    }

    protected override void Act(Hand hand)
    {
        foreach (var button in buttons)
        {
            hand.Tap(button);
            // The dialog takes over while the button was just pressed, and the button must not
            // stay in its pressed look.
            Hand.Expect(NComponent.UIState.Normal, button.CurrentUIState, "the button that opened the dialog");
            hand.Wait(30);
            // The button's text names the picture, so the names given to AddAlert have to differ
            // and suit a file name.
            hand.Look(button.MainLabel!.Label!.Text!);
            hand.Tap(PopupManager.Instance.TopPopupAddon!.ConfirmButton!);
            hand.Wait(5);
            Hand.Expect(!PopupManager.Instance.IsAnyPopupOpened, "the answered dialog is gone");
        }
        hand.Tap(buttons[0]);
        hand.Wait(30);
        // A tap near the corner of the screen, beside the dialog, counts as Cancel.
        hand.TapAt(20f, 20f);
        hand.Wait(5);
        Hand.Expect("Confirm Confirm Confirm Confirm Confirm Cancel", heard, "the answers");
    }

    private void AddAlert(NGroup column, string name, AlertPopupInfo info, string title, string message)
    {
        var button = Add<ButtonZl>(column, "UIPrefabs/Common/YellowButton", name);
        buttons.Add(button);
        // The copy gets its title and message at the click, and the shared preset stays unchanged.
        // The label is also read only then, so Build can create it after the buttons.
        button.Subscribe(MouseEvents.OnClick, () => AlertPopup.Show(info with { Title = title, Message = message }, answer =>
        {
            // Trim removes the space in front of the first answer.
            heard = (heard + " " + answer).Trim();
            Write(answers, heard);
        }));
    }
}
