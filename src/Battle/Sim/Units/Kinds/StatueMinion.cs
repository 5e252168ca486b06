namespace Gloamcraft.Battle;

/// <summary>Buildings are rooted, but a statue is not.</summary>
public partial class StatueMinion : Minion
{
    public override bool IsRooted => isRooted;
}
