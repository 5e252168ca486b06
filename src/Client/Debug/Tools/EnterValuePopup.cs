namespace Gloamcraft.Client;

/// <summary>Asks the player for one line of text.</summary>
public sealed class EnterValuePopup : Popup
{
    private const string TemplatePath = "UIPrefabs/Popups/EnterValuePopup";

    [Authored(Required = true)] private NLabel ErrorMessage;
    [Authored(Required = true)] private NTextField EnterValue;

    private Action<string>? onConfirm;
    private Func<string, string?>? validate;

    public string CurrentValue => EnterValue.Text ?? "";

    private string Fault => validate?.Invoke(CurrentValue) ?? "";

    /// <param name="validate">Returns an error message for an invalid text, or null.</param>
    public static EnterValuePopup Show(
        string message, object currentValue, Action<string>? onConfirm, Func<string, string?>? validate) =>
        new MenuScope().Backdrop().Open<EnterValuePopup>(TemplatePath, popup =>
        {
            popup.onConfirm = onConfirm;
            popup.validate = validate;
            popup.TitleLabel!.Label!.Text = message;
            popup.EnterValue.Text = currentValue.ToString();
            popup.ShowFault();
        });

    protected override void Subscribe()
    {
        base.Subscribe();
        SafeSubscribe(EnterValue, TextInputEvents.OnTextChanged, ShowFault);
    }

    protected override void OnConfirmClicked()
    {
        if (!string.IsNullOrWhiteSpace(Fault))
            return;
        try
        {
            onConfirm?.Invoke(CurrentValue);
        }
        catch (Exception error)
        {
            NLog.FatalError(error);
        }
        Close();
    }

    protected override void OnCancelClicked() => Close();

    private void ShowFault() => ErrorMessage.Label!.Text = Fault;
}
