using System.Globalization;
using System.Linq;

namespace Gloamcraft.BattleView.Tests;

public class LaneFrontsTests
{
    [Theory]
    [InlineData("L-4 L-1 R1 R5", 0f)] // Face to face, it is between them.
    [InlineData("R-5 R-5 R-5 R-4 L0 L4", -5f)] // Many at the left gate press harder than few at the right one.
    [InlineData("R-5 L0 R2", -2.5f)]
    [InlineData("R-4 L4", 0f)]
    [InlineData("R5", -7f)]
    [InlineData("L-5", 7f)]
    [InlineData("", null)]
    public void Front_lies_where_equally_many_units_of_both_sides_have_passed_it(string units, float? front)
    {
        var all = units.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var places = all.Select(unit => float.Parse(unit[1..], CultureInfo.InvariantCulture));
        Assert.Equal(front, LaneFronts.Find([.. places], all.Count(unit => unit[0] == 'L')));
    }
}
