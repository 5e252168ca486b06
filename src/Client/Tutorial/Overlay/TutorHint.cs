namespace Gloamcraft.Client;

/// <summary>The tutor with a message.</summary>
public sealed class TutorHint : NGroup
{
    [Authored(Required = true)] private NComponent confirmButton;

    public NComponent ConfirmButton => confirmButton;

    public void Show(string key, string[] args)
    {
        MainLabel!.Label!.Text = NLocalization.Get(key, args);
        MainLabel.Label.ProcessTextImmediately();
    }
}
