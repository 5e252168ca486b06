namespace Gloamcraft.Framework;

/// <summary>The focus, the keyboard that comes and goes with it, and the cursor.</summary>
public partial class NTextField
{
    private const float BlinkTime = 0.53f;

    private float focusTime;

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
            touchKeyboard = OnScreenKeyboard.Open(
                addTextInKeyboardInput ? text ?? "" : "", GetSystemTouchType(touchKeyboardType), autocorrection: false);
            focusTime = Clock.GameTime;
            RefreshDisplay();
            return;
        }

        ShowCursor(false);
        RefreshDisplay();
        if (submitTextOnFocusLost)
            Submit();
        CloseKeyboard();
        if (CameraEventManager is { } manager && Background is { } behind && ReferenceEquals(manager.FocusedObject, behind))
            manager.FocusedObject = null;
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

    private void ShowCursor(bool visible)
    {
        if (Cursor is { } cursor)
            cursor.Visible = visible;
    }

    /// <summary>Behind the last character: the keyboard writes only there.</summary>
    private void BlinkCursor()
    {
        if (Cursor is not { } cursor || MainLabel is not { Label: { } label } line)
            return;
        var printed = string.IsNullOrEmpty(text) ? 0f : label.PrintedTextSize.x;
        if (label.MaxLineCount != 1)
        {
            var lines = label.ProcessedText;
            printed = label.Font!.CalculatePrintedSize(
                lines[(lines.LastIndexOf('\n') + 1)..], label.FontSizeInActualPixles, label.FontStyle, false, null, 0, 0).x;
            cursor.Y = line.Y + MathF.Max(label.PrintedTextSize.y - cursor.Height, 0f);
        }

        cursor.X = line.X + MathF.Min((line.Width - printed) * label.pivot.ToVector2().x + printed + 1f, line.Width);
        ShowCursor((int)((Clock.GameTime - focusTime) / BlinkTime) % 2 == 0);
    }
}
