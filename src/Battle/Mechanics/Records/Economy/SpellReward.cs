namespace Gloamcraft.Battle;

/// <summary>A number of cards of one spell type.</summary>
[ShouldBeSerializedForBattleValidator]
public partial class SpellReward
{
    public SpellType SpellType;
    public int NumberOfCards;
}
