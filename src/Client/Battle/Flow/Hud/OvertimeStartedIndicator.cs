namespace Gloamcraft.Client;

/// <summary>The notice that overtime has begun.</summary>
public class OvertimeStartedIndicator : NGroup
{
    private const float Duration = 3f;

    public void Show()
    {
        VisibleAndEnabled = true;
        AudioSystem.PostEvent("FLOW_INGAME_OVERTIME");
        InvokeAfterSeconds(Duration, () => VisibleAndEnabled = false);
    }
}
