namespace Gloamcraft.Client;

/// <summary>A part of the battle's GUI.</summary>
[Shell]
public abstract class BattleGUIController : NGroup
{
    protected virtual void OnBattleEnded(EventArgs args)
    {
    }
}
