namespace Gloamcraft.Battle;

/// <summary>Values of an animation's parameter, each with the weight by which it is drawn.</summary>
public partial class StateValueAndProbability : NiceTableFloat
{
    public StateValueAndProbability() => (RowDescription, Columns) = ("NumberOfAnimations", ["Value", "Weight"]);

    public float Value(int row) => GetValue(row, 0);

    public float Weight(int row) => GetValue(row, 1);

    /// <summary>The value in whose share of all weights a draw from 0 to 1 falls.</summary>
    public float ValueAt(float draw)
    {
        var total = 0f;
        for (var row = 0; row < Count; row++)
            total += Weight(row);
        var (last, sum) = (-1, 0f);
        while (sum < draw * total && last + 1 < Count)
            sum += Weight(++last);
        return last < 0 ? 0 : Value(last);
    }
}
