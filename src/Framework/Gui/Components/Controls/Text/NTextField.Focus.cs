namespace Gloamcraft.Framework;

/// <summary>The focus, and the keyboard that comes and goes with it.</summary>
public partial class NTextField
{
    /// <summary>After the text was submitted with the Enter key, and not merely by leaving the field.</summary>
    public event Action? Entered;

    /// <summary>As if it had been pressed: a press anywhere else takes the focus away again.</summary>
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
        keyboard.IsSecret = MainLabelWidget is { Password: true };
        keyboard.Editor.MaximumLength = maximumNumberOfCharacters;
        keyboard.Editor.Accepts = character => StringValidator.ValidateCharacter(character, inputFilter);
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
        if (touchKeyboard is not { } keyboard)
            return;
        if (keyboard.Text != (text ?? ""))
        {
            Text = Filter(keyboard.Text);
            keyboard.Text = text ?? "";
        }

        if (!keyboard.Done)
            return;
        CloseKeyboard();
        InFocus = false;
        // A field that submits only on request, such as a chat's, must not take Escape for that.
        if (keyboard.WasCanceled && !submitTextOnFocusLost)
            DispatchInputCancelledEvent();
        else
            Submit();
        if (!keyboard.WasCanceled)
            Entered?.Invoke();
    }

    private string Filter(string typed)
    {
        newTextStringBuilder.Clear();
        foreach (var character in typed)
        {
            if (StringValidator.ValidateCharacter(character, inputFilter))
                newTextStringBuilder.Append(character);
        }

        return newTextStringBuilder.ToString();
    }
}
