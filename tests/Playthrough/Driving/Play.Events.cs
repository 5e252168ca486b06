using Gloamcraft.Server;

namespace Gloamcraft.Playthrough;

public sealed partial class Play
{
    [Step("event-battle RESULT [COUNT]", "the server adds results to the live event, 'won' or 'lost'")]
    public Play SettleEventBattle(string result, int count = 1)
    {
        for (var i = 0; i < count; i++)
            ChangeOnServer(player => UnplayedBattle.Settle(player, result == "won", BattleType.LiveEventBattle));
        return Settle();
    }

    [Step("weekday DAY", "sets the server's clock to the beginning of the next such day; card events begin on Friday")]
    public Play JumpTo(string day)
    {
        var now = DateTimeOffset.FromUnixTimeMilliseconds(Server.Now).UtcDateTime;
        var days = (Enum.Parse<DayOfWeek>(day, ignoreCase: true) - now.DayOfWeek + 6) % 7 + 1;
        return Later((now.Date.AddDays(days).AddMinutes(1) - now).TotalHours).Step(2).Settle();
    }
}
