namespace Gloamcraft.Client;

/// <summary>How far a running spell has come, as a fill.</summary>
public class CardRendererTimer : BaseCardRenderer
{
    protected override void EngineUpdate()
    {
        Visible = Spell is { HasDuration: true };
        if (Visible)
            Image!.fillAmount = (float)Spell!.InterpolatedProgress(BattleMaster.Instance.Interpolation);
    }
}
