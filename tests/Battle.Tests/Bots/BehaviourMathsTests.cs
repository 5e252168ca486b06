/*
 * Checks the number helpers behind the bots' decisions: range scaling, the smallest root of a
 * quadratic that is not negative, and weighted random choice.
 */
using Gloamcraft.Battle.BehaviourMaths;
using MathUtil = Gloamcraft.Battle.BehaviourMaths.MathUtil;

namespace Gloamcraft.Battle.Tests;

public class BehaviourMathsTests
{
    [Fact]
    public void Values_just_outside_the_range_are_scaled_and_others_are_refused()
    {
        // Straight scaling would give -0.0005 here, so a near miss is clamped to 0, while 0.9
        // throws.
        Assert.Equal(0, MathUtil.ScaleNumberToRange(0.99995f, 1, 2, 0, 10));
        Assert.Throws<ArgumentOutOfRangeException>(() => MathUtil.ScaleNumberToRange(0.9f, 1, 2, 0, 10));
        Assert.Throws<ArgumentException>(() => MathUtil.ScaleNumberToRange(1, 1, 2, 5, 5));
    }

    [Theory]
    [InlineData(2, -6, 4, 1f)]
    [InlineData(1, 1, -6, 2f)]
    [InlineData(1, 0, 1, null)]
    [InlineData(0, 2, 4, null)]
    [InlineData(1, 6, 8, null)]
    public void Quadratic_equation_returns_its_smallest_root_that_is_not_negative(float a, float b, float c, float? root)
    {
        // For 2, -6, 4 the roots are 1 and 2, so 1 is found; for 1, 6, 8 they are -2 and -4, so
        // there is none.
        var found = new QuadraticEquation(a, b, c).GetNonNegativeMinimum();
        Assert.Equal(root, found.Successful ? found.Value : null);
    }

    [Fact]
    public void Items_with_weight_zero_are_never_chosen()
    {
        SeededRandom.Instance.Initialize(5L << 32);
        for (var i = 0; i < 200; i++)
            Assert.NotEqual(1, SeededRandom.Instance.NextIntWithCustomDistribution([1, 0, 3]));
    }
}
