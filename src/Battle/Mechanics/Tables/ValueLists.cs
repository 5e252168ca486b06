/*
 * Provides the row types of the integer and float tables, which NiceTableBase reads and pads
 * through ITableRow. The indexers go straight to the list, so an index outside it throws, whereas
 * the table's GetValue returns 0.
 */
namespace Gloamcraft.Battle;

[ShouldBeSerializedForBattleValidator]
public partial class ValueList : ITableRow<int>
{
    public List<int> Values = new();

    List<int> ITableRow<int>.Values => Values;

    public int this[int index]
    {
        get => Values[index];
        set => Values[index] = value;
    }
}

[ShouldBeSerializedForBattleValidator]
public partial class ValueFloatList : ITableRow<float>
{
    public List<float> Values = new();

    List<float> ITableRow<float>.Values => Values;

    public float this[int index]
    {
        get => Values[index];
        set => Values[index] = value;
    }
}
