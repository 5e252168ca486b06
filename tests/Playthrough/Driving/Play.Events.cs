using Gloamcraft.Server;

namespace Gloamcraft.Playthrough;

public sealed partial class Play
{
    [Step("event-battle RESULT [COUNT]", "the server settles battles of the live event, 'won' or 'lost', and says so")]
    public Play SettleEventBattle(string result, int count = 1)
    {
        for (var i = 0; i < count; i++)
            ChangeOnServer(player => UnplayedBattle.Settle(player, result == "won", BattleType.LiveEventBattle));
        return Settle();
    }

    [Step("weekday DAY", "the server's clock jumps to the beginning of the next day of that name; Friday brings a card event")]
    public Play JumpTo(string day)
    {
        var now = DateTimeOffset.FromUnixTimeMilliseconds(Server.Now).UtcDateTime;
        var days = (Enum.Parse<DayOfWeek>(day, ignoreCase: true) - now.DayOfWeek + 6) % 7 + 1;
        return Later((now.Date.AddDays(days).AddMinutes(1) - now).TotalHours).Step(2).Settle();
    }
}
