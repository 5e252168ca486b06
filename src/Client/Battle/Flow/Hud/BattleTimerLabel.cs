namespace Gloamcraft.Client;

/// <summary>Hides its label. A battle shows only the countdown to overtime and no running clock.</summary>
public class BattleTimerLabel : Addon<NLabel>
{
    protected override void EngineStart()
    {
        base.EngineStart();
        MyComponent.VisibleAndEnabled = false;
    }
}
