namespace Gloamcraft.Client.Tests;

public class TimeTextTests
{
    public TimeTextTests() => ClientProgram.RegisterContent();

    [Theory]
    [InlineData("0:00:20.5", "21s", "21s", "00:20", "just now")]
    [InlineData("0:00:40", "40s", "40s", "00:40", "a minute ago")]
    [InlineData("0:03:07", "3m 7s", "4m", "03:07", "3 min ago")]
    [InlineData("1:30:00", "1h 30m", "1.5h", "01:30", "an hour ago")]
    [InlineData("1.23:00:00", "1d 23h", "2d", "23:00", "a day ago")]
    [InlineData("3.06:00:00", "3d 6h", "3.3d", "06:00", "3 days ago")]
    public void Durations_are_formatted_for_players(string time, string left, string roughly, string clock, string ago)
    {
        var span = TimeSpan.Parse(time, System.Globalization.CultureInfo.InvariantCulture);
        Assert.Equal(
            (left, roughly, clock, ago),
            (TimeUtilsZl.GetRemainingTime(span), TimeUtilsZl.GetSignificantRemainingTime(span),
                TimeUtilsZl.GetRemainingTimeColonSeparated(span), TimeUtilsZl.GetDescriptiveTime(span)));
    }

    [Fact]
    public void Roman_numerals_are_used_from_one_to_twelve() =>
        Assert.Equal(["0", "I", "IX", "XII", "13"], Array.ConvertAll([0, 1, 9, 12, 13], RomanStrings.ToRomanString));
}
