using Gloamcraft.Client;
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
        Field(columns[1], "").Text = Arabic;
        Field(columns[1], "").Text = Japanese;
        Field(columns[1], "").Text = "[ff0000]no markup[-]";
        Share(GuiUtil.InstantiateNComponent<NTextField>(columns[1], NTextField.TextFieldName));
    }

    protected override void Act(Hand hand)
    {
        hand.Tap(name);
        Hand.Expect(name.InFocus, "a tap gives the focus");
        hand.Type("Merlin the Great of the Seven Towers, keeper of flames");
        hand.Look("typing");
        hand.Type("\b\b\b\b\b\b\b\b\b\b\b\b\b\b\b\b\b\b\b\b\b\b\b\b\b\b\b\b\b\b\b\b\b\b\b\b\b\b\b\n");
        Hand.Expect("Merlin the Grea", submitted, "the submitted name");
        Hand.Expect(!name.InFocus, "Enter ends the input");
        hand.Tap(number);
        hand.Type("a1b2c3");
        Hand.Expect("123", number.Text, "the filtered text");
        hand.Tap(name);
        Hand.Expect(name.InFocus && !number.InFocus, "the focus goes over");
        hand.Press(KeyCode.Escape);
        hand.Look("typed");
    }

    private static NTextFieldWithHint Field(NGroup parent, string hint)
    {
        var field = Share(Add<NTextFieldWithHint>(parent, "UIPrefabs/Common/TextField"));
        Write(field.HintLabel, hint);
        return field;
    }
}
