namespace Gloamcraft.Framework;

/// <summary>Puts a default text into the text field on the same object when it is empty.</summary>
public class TextFieldWithDefaultValue : SceneBehaviourProxy
{
    [Authored] private string defaultValue = "";

    public NTextField? TextField { get; private set; }
    public string Trimmed => (TextField?.Text ?? "").Trim();

    /// <summary>Whether the player has entered a text other than the default.</summary>
    public bool IsSet => Trimmed is { Length: > 0 } written && written != defaultValue;

    public void ResetToDefault()
    {
        TextField!.Text = defaultValue;
        TextField.AddTextInKeyboardInput = false;
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        TextField = GetComponent<NTextField>()
            ?? throw new InvalidOperationException("TextFieldWithDefaultValue expects to be attached to a NTextField");
        ResetToDefault();
        SafeSubscribe(TextField, TextInputEvents.OnFocus, OnFocused);
        SafeSubscribe(TextField, TextInputEvents.OnTextSubmitted, OnSubmitted);
    }

    private void OnFocused()
    {
        if (TextField!.Text == defaultValue)
            TextField.Text = "";
    }

    private void OnSubmitted()
    {
        if (IsSet)
            TextField!.AddTextInKeyboardInput = true;
        else
            ResetToDefault();
    }
}
