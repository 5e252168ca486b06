namespace Gloamcraft.Battle;

/// <summary>
/// How a bot weighs one card. A card's score is its GeneralParam times one term for each measure of the battle: Param1
/// plus Param2 times the measure, which lies between 0 and 1.
/// </summary>
[ShouldBeSerializedForBattleValidator]
public partial class SpellBrainSettings
{
    public virtual void WriteToStream(ISerializationStreamWriter writer)
    {
    }

    public virtual void ReadFromStream(ISerializationStreamReader reader)
    {
    }
}
