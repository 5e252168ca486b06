using Gloamcraft.Platform;

namespace Gloamcraft.Gui.Scenes;

public sealed class TextFields : GuiScene
{
    private NTextFieldWithHint name = null!;
    private NTextFieldWithHint number = null!;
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
        Field(columns[1], "", "Too long for this field, and so it ends").MaximumNumberOfCharacters = 60;
        // Made by code alone.
        Share(GuiUtil.InstantiateNComponent<NTextField>(columns[1], NTextField.TextFieldName));
        Share(GuiUtil.InstantiateNComponent<NTextFieldWithHint>(columns[1], NTextField.TextFieldName));
    }

    protected override void Act(Hand hand)
    {
        hand.Tap(name);
        Hand.Expect(name.InFocus, "a tap gives the focus");
        hand.Type("Merlin the Great of the Seven Towers, keeper of flames");
        hand.Look("typing");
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
    }

    private static NTextFieldWithHint Field(NGroup parent, string hint, string text = "")
    {
        var field = Share(Add<NTextFieldWithHint>(parent, "UIPrefabs/Common/TextField"));
        Write(field.HintLabel, hint);
        field.Text = text;
        return field;
    }
}
