namespace Gloamcraft.Client;

/// <summary>Shows the progress of an active spell and the remaining seconds.</summary>
public class CardRendererTimer : BaseCardRenderer
{
    [Authored] private NLabel? secondsLabel;

    private int shownSeconds;

    protected override void DataChanged()
    {
        base.DataChanged();
        shownSeconds = -1;
        secondsLabel?.Label!.Text = "";
    }

    protected override void EngineUpdate()
    {
        Visible = Spell is { HasDuration: true };
        if (!Visible)
            return;
        Image!.fillAmount = (float)Spell!.InterpolatedProgress(BattleMaster.Instance.Interpolation);
        var seconds = (int)MathF.Ceiling((float)(Spell.Duration - Spell.TimeSinceInitialization));
        if (secondsLabel == null || seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        secondsLabel.Label!.Text = Math.Max(seconds, 0).ToStringLookup();
    }
}
