namespace Gloamcraft.Battle.Tests;

public class StatTests
{
    public static TheoryData<string, StatModifier[], float> Modifiers => new()
    {
        { "nothing", [], 10 },
        { "increases add up", [StatModifier.RelativeIncrease(0.5f), StatModifier.AbsoluteIncrease(2)], 17 },
        { "only the strongest decrease counts", [StatModifier.DecreaseRelative(0.25f), StatModifier.DecreaseRelative(0.5f)], 5 },
        { "no decrease below zero", [StatModifier.DecreaseRelative(1.5f)], 0 },
        {
            "the first new base wins",
            [StatModifier.SetBaseToNewValue(4), StatModifier.SetBaseToNewValue(9), StatModifier.RelativeIncrease(0.5f)], 6
        },
        { "two inversions invert once", [StatModifier.Invert(), StatModifier.Invert()], -10 },
    };

    [Theory, MemberData(nameof(Modifiers))]
    public void Modifiers_of_a_tick_combine(string what, StatModifier[] modifiers, float value)
    {
        var stat = new Stat(10);
        foreach (var modifier in modifiers)
            stat.ApplyModifier(modifier);
        Assert.True(stat.Value == value, what);
        stat.ResetModifier();
        Assert.Equal((NFloat)10, stat.Value);
    }
}
