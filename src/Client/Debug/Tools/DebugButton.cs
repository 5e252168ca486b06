namespace Gloamcraft.Client;

/// <summary>A cell of a <see cref="DebugButtonList"/>.</summary>
public sealed class DebugButton : NRenderer
{
    [Authored(Required = true)] private NGroup button;

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(button, MouseEvents.OnClick, Run);
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        button.MainLabel!.Label!.Text = (Data as DebugButtonData)?.LabelText;
    }

    private void Run()
    {
        try
        {
            (Data as DebugButtonData)?.OnClickAction();
        }
        catch (CommandException refusal)
        {
            Toaster.Toast(refusal.Message);
        }
    }
}
