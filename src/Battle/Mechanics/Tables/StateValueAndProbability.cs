namespace Gloamcraft.Battle;

/// <summary>Values for an animation parameter, each with the weight of its random selection.</summary>
public partial class StateValueAndProbability : NiceTableFloat
{
    public StateValueAndProbability()
    {
        RowDescription = "NumberOfAnimations";
        Columns = ["Value", "Weight"];
    }

    public float Value(int row) => GetValue(row, 0);

    public float Weight(int row) => GetValue(row, 1);

    /// <summary>The value for a random number from 0 to 1, according to the weights.</summary>
    public float ValueAt(float draw)
    {
        var total = 0f;
        for (var row = 0; row < Count; row++)
            total += Weight(row);
        var last = -1;
        var sum = 0f;
        while (sum < draw * total && last + 1 < Count)
            sum += Weight(++last);
        return last < 0 ? 0 : Value(last);
    }
}
