using System.Linq;
using System.Reflection;
using Gloamcraft.Client;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

/// <summary>A player who does at random whatever the <see cref="DriftArea"/>s know of.</summary>
internal sealed class DriftRun
{
    private readonly List<DriftArea> areas;

    /// <summary>Each stands here as often as its weight says.</summary>
    private readonly List<(DriftArea Area, MethodInfo Method)> actions;

    public DriftRun(Play play, int seed)
    {
        (Play, Random) = (play, new Random(seed));
        areas = [.. typeof(DriftRun).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(DriftArea)) && !type.IsAbstract)
            .OrderBy(type => type.Name, StringComparer.Ordinal).Select(type => (DriftArea)Activator.CreateInstance(type)!)];
        areas.ForEach(area => area.Run = this);
        actions =
        [
            .. from area in areas
            from method in area.GetType().GetMethods()
            from _ in Enumerable.Range(0, method.GetCustomAttribute<DriftActionAttribute>()?.Weight ?? 0)
            select (area, method),
        ];
    }

    public Play Play { get; }
    public Random Random { get; }

    /// <summary>The names of the actions that came about, in order.</summary>
    public List<string> Done { get; } = [];

    public IEnumerable<string> NeverDone => actions.Select(action => action.Method.Name).Except(Done);

    public void ActOnce()
    {
        while (true)
        {
            var (area, method) = actions[Random.Next(actions.Count)];
            if (!(bool)method.Invoke(area, BindingFlags.DoNotWrapExceptions, null, [], null)!)
                continue;
            Done.Add(method.Name);
            AwaitServer();
            return;
        }
    }

    /// <summary>The server has dealt with all that was sent, and the client with all that came of it.</summary>
    public void AwaitServer()
    {
        var isAnswered = false;
        UserModel.Instance.FetchUsersInfo([], false, _ => isAnswered = true);
        Play.Until(() => isAnswered, "the server's answer").Frame();
    }

    /// <summary>Does something and waits for the event that says that it worked: a refusal fails the run.</summary>
    public TArgs Await<TArgs>(IEventDispatcher model, EventType success, Action request) where TArgs : EventArgs
    {
        TArgs? heard = null;
        void Hear(EventArgs args) => heard = (TArgs)args;
        model.Subscribe(success, Hear);
        request();
        AwaitServer();
        model.Unsubscribe(success, Hear);
        return heard ?? throw new PlayException($"The server refused what {model.GetType().Name} allowed.");
    }

    /// <summary>The same for whatever brings rewards. Their cards are handed over, as the reveal does.</summary>
    public void Collect(IEventDispatcher model, EventType success, Action request)
    {
        var rewards = Await<RewardsEventArgs>(model, success, request).Rewards;
        Assert.NotEmpty(rewards);
        UserModel.Instance.GiveCardRewards(rewards);
    }

    public T AtServer<T>(Func<Player, T> change)
    {
        var id = UserModel.Instance.UserId;
        return Play.Server.World.Transact(transaction => change(transaction.Find(id)!));
    }

    public T? OneOf<T>(IEnumerable<T?> choices) where T : class =>
        choices.OfType<T>().ToList() is { Count: > 0 } some ? some[Random.Next(some.Count)] : null;

    public void RestartServerAndLogIn()
    {
        Play.StopServer().StartServer();
        NavigationZL.Instance.Logout(false, false);
        Play.Until(() => !LoginModel.Instance.IsLoggedIn, "the logout");
        Play.Until(() => LoginModel.Instance.IsLoggedIn && Play.Scene == "MainMenu", "a new login");
        Assert.InRange((long)Models.Game.Clock.CurrentTime - Play.Server.Now, -UnixTime.ClockLeeway, UnixTime.ClockLeeway);
        AwaitServer();
    }
}
