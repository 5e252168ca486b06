using System.Linq;
using System.Reflection;
using Gloamcraft.Client;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

/// <summary>A player who calls random actions of all <see cref="DriftArea"/> classes.</summary>
internal sealed class DriftRun
{
    private readonly List<DriftArea> areas;

    /// <summary>Each action is in the list as often as its weight says.</summary>
    private readonly List<(DriftArea Area, MethodInfo Method)> actions;

    public DriftRun(Play play, int seed)
    {
        Play = play;
        Random = new Random(seed);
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

    /// <summary>The names of the actions that were possible, in order.</summary>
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

    /// <summary>Waits until the server has processed all requests, and the client all answers.</summary>
    public void AwaitServer()
    {
        var isAnswered = false;
        UserModel.Instance.FetchUsersInfo([], false, _ => isAnswered = true);
        Play.Until(() => isAnswered, "the server's answer").Frame();
    }

    /// <summary>Sends a request and waits for the event that reports its success. A refusal fails the run.</summary>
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

    /// <summary>
    /// The same for requests that bring rewards. The cards are added to the collection, as the reveal does it. Some reveals are
    /// interrupted, so that their cards are added only when the next menu opens.
    /// </summary>
    public void Collect(IEventDispatcher model, EventType success, Action request)
    {
        var rewards = Await<RewardsEventArgs>(model, success, request).Rewards;
        Assert.NotEmpty(rewards);
        if (Random.Next(4) > 0)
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
