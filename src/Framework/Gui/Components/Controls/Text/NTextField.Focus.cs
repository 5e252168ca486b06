namespace Gloamcraft.Framework;

/// <summary>The focus, and the keyboard that is opened and closed with it.</summary>
public partial class NTextField
{
    /// <summary>Raised when the text was submitted with the Enter key, but not when the field has lost the focus.</summary>
    public event Action? Entered;

    /// <summary>Focuses the field as a press on it does, so that a press elsewhere removes the focus again.</summary>
    public void TakeFocus()
    {
        CameraEventManager?.FocusedObject = Background;
        InFocus = true;
    }

    protected virtual void OnFocus(EventArgs args)
    {
        var focused = ((FocusChangedArgs)args).InFocus;
        if (!showKeyboardOnRelease || !focused)
            ChangeFocus(focused);
    }

    protected virtual void OnFocusChanged()
    {
        if (inFocus)
        {
            Dispatch(TextInputEvents.OnFocus, new EventArgs(this, true, true));
            CloseKeyboard();
            OnScreenKeyboard.HideInput = hideKeyboardInput;
            touchKeyboard = OpenKeyboard();
            BeginEditing();
            return;
        }

        // The letters that were typed in the same frame as the Tab key are still in the keyboard.
        if (touchKeyboard != null && touchKeyboard.Text != lastKeyboardText)
            TakeTypedText();
        EndEditing();
        if (submitTextOnFocusLost)
            Submit();
        CloseKeyboard();
        if (CameraEventManager is { } manager && Background is { } behind && ReferenceEquals(manager.FocusedObject, behind))
            manager.FocusedObject = null;
    }

    private OnScreenKeyboard OpenKeyboard()
    {
        var keyboard = OnScreenKeyboard.Open(
            addTextInKeyboardInput ? text ?? "" : "", GetSystemTouchType(touchKeyboardType), autocorrection: false);
        lastKeyboardText = keyboard.Text;
        // In a popup, Escape closes the popup. If that isn't possible, the player can continue typing.
        keyboard.IgnoresEscape = PopupManager.Instance.TopPopup is { } popup && Transform.IsChildOf(popup.Transform);
        keyboard.IsSecret = MainLabelWidget is { Password: true };
        keyboard.Editor.MaximumLength = maximumNumberOfCharacters;
        keyboard.Editor.Accepts = Accepts;
        if (MainLabelWidget is { MaxLineCount: not 1 })
            keyboard.PlaceInLine = PlaceInLine;
        return keyboard;
    }

    private static void CloseKeyboard()
    {
        if (touchKeyboard is { Active: true })
            touchKeyboard.Active = false;
        touchKeyboard = null;
    }

    private void ChangeFocus(bool focused)
    {
        InFocus = focused;
        if (!inFocus && submitTextOnFocusLost)
            Submit();
    }

    private void Submit() =>
        Dispatch(TextInputEvents.OnTextSubmitted, new TextSubmittedArgs(this, text ?? "", InputIsValid, true, true));

    private void TakeKeyboardInput()
    {
        TakeTypedText();
        if (touchKeyboard is not { Done: true } keyboard)
            return;
        CloseKeyboard();
        InFocus = false;
        // A field that submits only on request, such as that of a chat, must not submit when the player presses Escape.
        if (keyboard.WasCanceled && !submitTextOnFocusLost)
            DispatchInputCancelledEvent();
        else
            Submit();
        if (!keyboard.WasCanceled)
            Entered?.Invoke();
    }

    private void TakeTypedText()
    {
        if (touchKeyboard is not { } keyboard || keyboard.Text == (text ?? ""))
            return;
        Text = Filter(keyboard.Text);
        keyboard.Text = text ?? "";
        lastKeyboardText = keyboard.Text;
    }

    private bool Accepts(char character) =>
        StringValidator.ValidateCharacter(character, inputFilter) && CharacterFilter?.Invoke(character) != false;

    private string Filter(string typed)
    {
        newTextStringBuilder.Clear();
        foreach (var character in typed)
        {
            if (Accepts(character))
                newTextStringBuilder.Append(character);
        }

        return newTextStringBuilder.ToString();
    }
}
