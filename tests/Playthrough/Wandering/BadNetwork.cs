using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Playthrough;

/// <summary>Lets a share of all requests, connections, downloads and datagrams go wrong.</summary>
internal sealed class BadNetwork(int seed, int percent)
{
    /// <summary>Milliseconds of the game's time. The longest delays become time-outs.</summary>
    private const int ShortDelay = 300, LongDelay = 16_000;

    /// <summary>Mostly those that the login survives, for a new login would hide what they did to the models.</summary>
    private static readonly MishapKind[] Kinds =
    [
        MishapKind.Delay, MishapKind.Delay, MishapKind.Delay, MishapKind.Repeat, MishapKind.Repeat, MishapKind.Repeat,
        MishapKind.Repeat, MishapKind.Repeat, MishapKind.Lose, MishapKind.LoseAnswer, MishapKind.Cut, MishapKind.CutAfter,
    ];

    private readonly Random random = new(seed);

    /// <summary>While it is set, nothing goes wrong.</summary>
    public bool IsCalm { get; set; }

    public int Count { get; private set; }

    /// <summary>Since the last login. Many requests have no answer, so the client cannot know that one did not arrive.</summary>
    public bool HasSwallowedARequest { get; private set; }

    /// <summary>The store asks again by itself, so the gems may come a while later.</summary>
    public bool HasHeldUpAPurchase { get; set; }

    public Mishap? Befall(ServerStep step)
    {
        if (step == new ServerStep("world", HandlerCode.GAMEWORLD_LOGIN_OR_REGISTER))
            HasSwallowedARequest = false;
        if (IsCalm || random.Next(100) >= percent)
            return null;
        var kind = Kinds[random.Next(Kinds.Length)];
        Count++;
        HasSwallowedARequest |= step.Server == "world" && kind == MishapKind.Lose;
        HasHeldUpAPurchase |= step == new ServerStep("web", PretendPurchases.Step);
        return new Mishap(kind) { Time = TimeSpan.FromMilliseconds(random.Next(random.Next(2) == 0 ? ShortDelay : LongDelay)) };
    }
}
