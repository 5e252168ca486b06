using Gloamcraft.Protocol;

namespace Gloamcraft.Playthrough;

public sealed partial class Play
{
    [Step("challenged NAME", "the first computer player challenges the player under this name")]
    public Play Challenged(string name)
    {
        const long Computer = 1;
        Until(() => Client.MainScreenController.Instance != null, "the menu");
        var challenger = Server.World.Transact(transaction =>
            Gloamcraft.Server.BattleSetup.Participant(Server, transaction.Find(Computer)!, default));
        challenger.userInfo!.name = name;
        Handlers.ChallengeNotification.Simulate(new ChallengeNotification { challenger = challenger });
        return Step(FrameTime);
    }
}
