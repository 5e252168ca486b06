using Gloamcraft.Protocol;

namespace Gloamcraft.Playthrough;

public sealed partial class Play
{
    public const string CirclePassword = "by the moon's light", CircleWord = "owls at night";

    [Step("circle NAME WORD", "joins the Lantern Circle in the settings, or signs in again")]
    public Play JoinCircle(string name, string word = CircleWord) =>
        Home().Tap("Header/Settings").Tap("Friends/Link").SignIn(name, word).Wait("My circle").Home();

    [Step("sign-in NAME WORD", "fills in the circle's dialog, and waits until it closes")]
    public Play SignIn(string name, string word = "")
    {
        const string Dialog = "CircleSignInPopup", Again = "Again/Text";
        Write("Name/Text", name).Write("Password/Text", CirclePassword);
        if (word.Length > 0)
            Write("Word/Text", word);
        Tap(Dialog + "/SignIn").Until(() => Sees(Again) || !Sees(Dialog), "the circle's answer");
        // The server's limit allows a second attempt only after two seconds of its own clock, which may differ from this one.
        if (Sees(Again))
            Write(Again, CirclePassword).Step(2).Type("\n");
        return Gone(Dialog);
    }

    [Step("write FIELD TEXT", "replaces the field's text")]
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
