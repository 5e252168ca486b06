namespace Gloamcraft.Models.Tests;

public class LoginRequestTests
{
    private const int Hour = 3_600_000;

    [Theory]
    [InlineData("Europe/Vienna", "2026-07-15", 1, 2, 1)]
    [InlineData("Europe/Vienna", "2026-01-15", 1, 1, 1)]
    [InlineData("Australia/Sydney", "2026-12-31", 10, 11, 1)]
    [InlineData("Asia/Ho_Chi_Minh", "2026-07-15", 7, 7, 0)]
    public void Login_reports_the_time_zones_daylight_saving_all_year(
        string zone, string day, int raw, int current, int savings)
    {
        var noon = DateTime.SpecifyKind(DateTime.Parse(day, null).AddHours(12), DateTimeKind.Utc);
        var told = LoginModel.GetTimeZoneInfo(TimeZoneInfo.FindSystemTimeZoneById(zone), noon);
        Assert.Equal(
            (raw * Hour, current * Hour, savings * Hour),
            (told.rawOffsetMillis, told.currentOffsetMillis, told.daylightSavingsOffsetMillis));
    }
}
