using System.Reflection;
using System.Text;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using Gloamcraft.Server.Tests;

namespace Gloamcraft.Game.Tests;

/// <summary>
/// A computer with two players: its own, whom the device id finds, and a visitor, who is a member of the circle. Starts the
/// program again and again, and reaches either player by what is visible on the screen.
/// </summary>
internal sealed class SharedComputer : IDisposable
{
    private const int MostSteps = 20;

    private readonly Play play;
    private readonly List<string> steps = [];
    private readonly List<TestClient> otherDevices = [];
    private readonly string owner, visitor, member;
    private bool hasLeft;

    /// <param name="number">Each computer gets new players.</param>
    public SharedComputer(Play play, int number)
    {
        this.play = play;
        owner = $"Olga{number}";
        visitor = $"Ada{number}";
        Services.LeaveProgram = () => hasLeft = true;
        Services.SocialNetwork.LogOut();
        LoginConstants.ForgetLogin();
        Storage.Instance.StoreStringForKey(AndroidIdsProvider.AndroidLoginIdKey, owner);
        Visitor = Register(TestClient.Guest(visitor), isExperienced: true);
        member = Server.AddMember(Visitor, visitor);
    }

    /// <summary>The id of the computer's own player, or 0 if there is none yet.</summary>
    public long Own => Server.Accounts.Find(Device)?.Id ?? 0;

    public long Visitor { get; }

    private GameServer Server => play.Server;

    private static SocialNetworkLoginInfo Device => new()
    {
        snType = SocialNetworkType.GUEST,
        snId = GuestManager.GetGuestId(),
        validationData = Encoding.UTF8.GetBytes(GuestManager.GetGuestValidationData()),
    };

    private static bool IsInBattle =>
        NavigationZL.Instance.IsOnBattleScene && BattleMaster.Instance is { Simulator.BattleHasStarted: true };

    private static long PlayerOnScreen =>
        LoginModel.Instance.IsLoggedIn && (Play.Scene == "MainMenu" || IsInBattle) ? UserModel.Instance.UserId : 0;

    public void Dispose() => otherDevices.ForEach(device => device.Dispose());

    public void RegisterOwn(bool isExperienced) => Register(Device, isExperienced);

    /// <summary>Stores the player's login, as after playing here.</summary>
    public void StoreLogin(long player) => StoreLogin(player, Server.Accounts.IssueProof(player));

    /// <summary>Stores the login of a player with the same id at another server, as after playing there.</summary>
    public void StoreForeignLogin(long player) => StoreLogin(player, [1]);

    /// <summary>Signs the player in to the circle. The computer's own player joins it first.</summary>
    public void SignIn(long player)
    {
        if (player != Visitor)
            Server.AddMember(player, owner);
        CircleAnswer? answer = null;
        ((ICircle)Services.SocialNetwork).Enter(
            player == Visitor ? visitor : owner, Play.CirclePassword, "", mayCreate: false, result => answer = result);
        play.Until(() => answer != null, "the circle");
        Assert.Equal(CircleAnswer.Done, answer);
    }

    public void Ban(long player) => Server.Accounts.SetBanned(player, isBanned: true);

    /// <summary>Logs the player in on another device, which stays connected.</summary>
    public void PlayElsewhere(long player)
    {
        var device = new TestClient(Server.WorldPort);
        otherDevices.Add(device);
        Assert.NotNull(device.Login(player == Visitor ? TestClient.Guest(visitor) : Device, force: true, device: "another"));
    }

    /// <summary>Replaces the visitor's password, by an equal one, which ends all sessions of the member.</summary>
    public void RenewPassword() => Server.World.Transact(transaction =>
    {
        var (salt, verifier) = PasswordProof.CreateVerifier(visitor, Play.CirclePassword);
        transaction.Feature<Circle>().Members.SetPassword(member, salt, verifier, "another proof");
    });

    public void LeaveCircleAtHome() => Server.World.Transact(transaction =>
    {
        transaction.Feature<Circle>().Members.Remove(member);
        Server.Accounts.Unlink(SocialNetworkType.FACEBOOK, Visitor);
    });

    /// <summary>Starts the program again.</summary>
    public void Restart()
    {
        hasLeft = false;
        foreach (var choice in new[] { "IsNewcomer", "IsChosen" })
            typeof(AccountRecovery).GetProperty(choice, BindingFlags.Static | BindingFlags.NonPublic)!.SetValue(null, false);
        NavigationZL.Instance.Logout(deleteStorageKey: false, deleteKeychain: false);
        play.Until(() => Play.Scene == "Login", "the login");
    }

    /// <summary>Plays as the visitor or as the computer's own player. Nobody else has to stop playing for that.</summary>
    public void Reach(bool isVisitor)
    {
        bool IsReached() => PlayerOnScreen is not 0 and var player && player == (isVisitor ? Visitor : Own);
        for (steps.Clear(); !IsReached();)
        {
            Action? step = null;
            play.Until(() => IsReached() || (step = NextStep(isVisitor)) != null, "a way");
            step?.Invoke();
            if (steps.Count > MostSteps)
                throw new PlayException($"{(isVisitor ? visitor : owner)} is out of reach: {string.Join(", ", steps)}");
        }
    }

    private static void StoreLogin(long player, byte[] proof)
    {
        Storage.Instance.StoreStringForKey(LoginConstants.LastIdKey, $"{player}");
        Storage.Instance.StoreStringForKey(LoginConstants.LastValidationDataKey, Encoding.UTF8.GetString(proof));
    }

    private Action? NextStep(bool isVisitor)
    {
        if (hasLeft || IsInBattle && PlayerOnScreen != 0)
            return Note("restart", Restart);
        if (play.CanPress("CircleSignInPopup/SignIn"))
            return Note("sign in", () => play.SignIn(visitor));
        string[] buttons = PopupManager.Instance.TopPopupAddon is AlertPopup { PopupIsShown: true } alert
            ? [ButtonOf(alert, isVisitor)]
            : [isVisitor ? "I have played before" : "New player", "CircleMemberPopup/SignOut", "Friends/Link",
                "Players/Switch", "Header/Settings"];
        return Array.Find(buttons, play.CanPress) is { } button ? Note(button, () => play.Maybe(button).Step(1)) : null;
    }

    /// <summary>Somebody who plays on another device goes on there. All other questions are agreed to.</summary>
    private string ButtonOf(AlertPopup alert, bool isVisitor)
    {
        var isRefusal = alert.MessageLabel.Label!.Text == NLocalization.Get(InterruptHandlingNode.AlreadyLoggedInMessageKey);
        return isRefusal || isVisitor && play.CanPress("Another player") ? "AlertPopup/Cancel" : "AlertPopup/Confirm";
    }

    private Action Note(string step, Action act) => () =>
    {
        steps.Add(step);
        act();
    };

    private long Register(SocialNetworkLoginInfo identity, bool isExperienced)
    {
        var hash = Accounts.HashOf(identity);
        return Server.World.Transact(transaction =>
        {
            var account = Server.Accounts.Register("", transaction.Now).Id;
            Server.Accounts.Link(identity, hash, account);
            transaction.CreatePlayer(account, identity.snId!, isExperienced);
            return account;
        });
    }
}
