using Gloamcraft.Protocol;

namespace Gloamcraft.Playthrough;

public sealed partial class Play
{
    public const string CirclePassword = "by the moon's light", CircleWord = "owls at night";

    [Step("circle NAME WORD", "joins the Lantern Circle from the settings, or comes back into it")]
    public Play JoinCircle(string name, string word = CircleWord) =>
        Home().Tap("Header/Settings").Tap("Friends/Link").SignIn(name, word).Wait("My circle").Home();

    [Step("sign-in NAME WORD", "fills in the circle's dialog, until it has closed")]
    public Play SignIn(string name, string word = "")
    {
        const string Dialog = "CircleSignInPopup", Again = "Again/Text";
        Write("Name/Text", name).Write("Password/Text", CirclePassword);
        if (word.Length > 0)
            Write("Word/Text", word);
        Tap(Dialog + "/SignIn").Until(() => Sees(Again) || !Sees(Dialog), "the circle's answer");
        // A second try within two seconds is made to wait, by a clock that this one does not know.
        if (Sees(Again))
            Write(Again, CirclePassword).Step(2).Type("\n");
        return Gone(Dialog);
    }

    [Step("write FIELD TEXT", "puts it in place of what stands there")]
    public Play Write(string field, string text)
    {
        const int Most = 64;
        return Tap(field).Key(KeyCode.End).Type(new string('\b', Most) + text);
    }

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
