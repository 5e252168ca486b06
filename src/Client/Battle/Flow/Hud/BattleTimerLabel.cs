namespace Gloamcraft.Client;

/// <summary>A battle shows no running clock, only the countdown to overtime: a label with this beside it stays hidden.</summary>
public class BattleTimerLabel : Addon<NLabel>
{
    protected override void EngineStart()
    {
        base.EngineStart();
        MyComponent.VisibleAndEnabled = false;
    }
}
