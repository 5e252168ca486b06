using Gloamcraft.Battle;

namespace Gloamcraft.BattleView.Tests;

public class AnimationPartsTests
{
    [Theory]
    [InlineData(0f, 0f)]
    [InlineData(0.25f, 10f)]
    [InlineData(0.26f, 20f)]
    [InlineData(0.51f, 30f)]
    [InlineData(0.999f, 30f)]
    public void Random_value_is_chosen_by_its_weight(float draw, float value)
    {
        var table = new StateValueAndProbability();
        table.SetLength(3);
        for (var row = 0; row < 3; row++)
        {
            table.SetValue(row, 0, 10 * (row + 1));
            table.SetValue(row, 1, row == 2 ? 2 : 1);
        }

        Assert.Equal(value, table.ValueAt(draw));
    }
}
