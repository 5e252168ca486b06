/*
 * Builds two columns of text fields, then plays a script of taps and keys on them. Build makes the
 * templated fields through Field and keeps the four that the script needs: name and number for
 * focus, submitting and filtering, sentence for EditByPointer, and story for EditLines. No check
 * reads the others, so they matter only in the pictures. Focus, caret and text carry over from
 * step to step, so moving or removing a step changes what the later checks see.
 */
using Gloamcraft.Platform;

namespace Gloamcraft.Gui.Scenes;

public sealed class TextFields : GuiScene
{
    private NTextFieldWithHint name = null!;
    private NTextFieldWithHint number = null!;
    private NTextFieldWithHint sentence = null!;
    private NTextFieldWithHint story = null!;
    /// <summary>
    /// Stays empty until the name field reports a submitted text, so the check in Act also proves
    /// that the event came.
    /// </summary>
    private string submitted = "";

    protected override void Build(NRoot root)
    {
        var columns = Columns(root, 1f, 1f);
        name = Field(columns[0], "Your name");
        name.MaximumNumberOfCharacters = 60;
        name.Subscribe(TextInputEvents.OnTextSubmitted, args => submitted = ((TextSubmittedArgs)args).Text);
        number = Field(columns[0], "Only digits");
        number.InputFilter = StringValidator.InputFilter.OnlyDigits;
        Field(columns[0], LongGerman + " " + LongGerman);
        Field(columns[0], "", LongGerman);
        Field(columns[0], "Disabled").Enabled = false;
        Field(columns[0], "", "Disabled, with a text").Enabled = false;
        var secret = Field(columns[0], "Password", "Open sesame");
        secret.MainLabelWidget!.Password = true;
        Field(columns[1], "", Arabic);
        Field(columns[1], "", Japanese);
        Field(columns[1], "", "[ff0000]no markup[-] {G}");
        sentence = Field(columns[1], "", "Too long for this field, and so it ends");
        sentence.MaximumNumberOfCharacters = 60;
        story = Field(columns[1], "");
        story.MaximumNumberOfCharacters = 200;
        story.MainLabelWidget!.MaxLineCount = 3;
        story.MainLabelWidget.pivot = Pivot.TopLeft;
        // Without its layout settings the cursor takes the height that EditLines gives it, about
        // one line instead of the whole tall field.
        story.Cursor!.GetComponent<NLayoutSettings>()!.Destroy();
        story.Height = 110f;
        // These are created by code, without a template.
        Share(GuiUtil.InstantiateNComponent<NTextField>(columns[1], NTextField.TextFieldName));
        Share(GuiUtil.InstantiateNComponent<NTextFieldWithHint>(columns[1], NTextField.TextFieldName));
    }

    protected override void Act(Hand hand)
    {
        hand.Tap(name);
        Hand.Expect(name.InFocus, "a tap gives the focus");
        hand.Type("Merlin the Great of the Seven Towers, keeper of flames");
        hand.Look("typing");
        // 54 characters were typed, under the limit of 60. 39 backspaces leave the first 15,
        // "Merlin the Grea", and the line break submits them.
        hand.Type(new string('\b', 39) + "\n");
        Hand.Expect("Merlin the Grea", submitted, "the submitted name");
        Hand.Expect(!name.InFocus, "Enter ends the input");
        hand.Tap(number);
        hand.Type("a1b2c3");
        Hand.Expect("123", number.Text, "the filtered text");
        hand.Tap(name);
        Hand.Expect(name.InFocus && !number.InFocus, "the focus goes over");
        hand.Press(KeyCode.Escape);
        Hand.Expect(!name.InFocus && !name.Cursor!.Visible, "Escape ends the input, and the cursor goes");
        hand.Look("typed");
        EditByPointer(hand);
        EditLines(hand);
    }

    private void EditByPointer(Hand hand)
    {
        var middle = Hand.MiddleOf(sentence);
        // Reaches to 20 units inside the left or right edge, scaled to the screen, so that a tap
        // there still hits the field.
        var half = (sentence.Width / 2f - 20f) * Dimension.ScaledPixelScale;
        hand.TapAt(middle.x - half, middle.y);
        hand.Type("Far ");
        Hand.Expect("Far Too long for this field, and so it ends", sentence.Text, "a press sets the caret:");
        hand.Press(KeyCode.End);
        hand.Look("end");
        // The text is wider than the field, so the caret has to go back to the beginning before
        // the left edge shows the first word again.
        hand.Press(KeyCode.Home);
        // Sixty frames pass, which keeps the earlier tap at this point apart from the two that
        // follow.
        hand.Rest(1);
        hand.TapAt(middle.x - half, middle.y);
        hand.TapAt(middle.x - half, middle.y);
        hand.Look("word");
        hand.Type("Much");
        Hand.Expect("Much Too long for this field, and so it ends", sentence.Text, "two presses select a word:");
        hand.Rest(1);
        // Starts in the middle and ends half a width beyond the left edge, so the selection can
        // reach the first character.
        hand.Drag(sentence, -sentence.Width, 0f);
        hand.Look("selection");
        hand.Press(KeyCode.Delete);
        // The text has 44 characters here, so a length below 35 means that at least 10 were
        // deleted, while the ending has to survive.
        Hand.Expect(
            sentence.Text!.EndsWith("and so it ends", StringComparison.Ordinal) && sentence.Text.Length < 35,
            "a pull to the left selects up to the beginning");
        hand.Press(KeyCode.End);
        // The letter and its combining accent are two characters but one visible sign. A caret set
        // between them would give "e!" followed by the accent, which the ordinal comparison below
        // tells apart.
        hand.Type("e\u0302");
        hand.Rest(1);
        hand.TapAt(middle.x + half, middle.y);
        hand.Type("!");
        Hand.Expect(sentence.Text.EndsWith("e\u0302!", StringComparison.Ordinal), "a press behind a letter keeps its accent");
    }

    private void EditLines(Hand hand)
    {
        story.Cursor!.Height = 26f;
        hand.Tap(story);
        hand.Type("Once upon a time a wizard wrote more than one line could hold, and went back.");
        hand.Press(KeyCode.Up);
        hand.Type("|");
        hand.Press(KeyCode.Home);
        hand.Type("|");
        hand.Press(KeyCode.Down);
        hand.Type("|");
        hand.Look("lines");
        var places = story.Text!.Split('|');
        // Three bars cut the text into four pieces. The empty first piece shows that Home led to
        // the very beginning, and the 16 to 49 characters of the second put the next bar about a
        // line further on, in a text of 77.
        Hand.Expect(places.Length == 4 && places[0] == "" && places[1].Length is > 15 and < 50, "Up and Down go by lines");
        hand.Press(KeyCode.Escape);
    }

    /// <summary>
    /// Takes the full width of the column and keeps the template's height. Callers set limits and
    /// the disabled state afterwards, when the text is already in place.
    /// </summary>
    private static NTextFieldWithHint Field(NGroup parent, string hint, string text = "")
    {
        var field = Share(Add<NTextFieldWithHint>(parent, "UIPrefabs/Common/TextField"));
        Write(field.HintLabel, hint);
        field.Text = text;
        return field;
    }
}
