namespace Gloamcraft.Battle;

/// <summary>Being a building does not root a statue.</summary>
public partial class StatueMinion : Minion
{
    public override bool IsRooted => isRooted;
}
