namespace Gloamcraft.Battle;

/// <summary>
/// The parameters with which a bot scores one card. The score is GeneralParam times one term per factor. Each term is Param1
/// plus Param2 times the factor, which lies between 0 and 1.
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
