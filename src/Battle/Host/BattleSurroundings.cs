namespace Gloamcraft.Battle;

/// <summary>The game around a battle. A battle without one, as in the validator, calls up into nothing.</summary>
public interface IBattleHost
{
    /// <summary>Where the battle's events bubble to.</summary>
    IEventDispatcher? EventDispatcher => null;

    /// <summary>The simulator that the game shows, or none.</summary>
    BattleSimulator? Simulator => null;

    /// <summary>A recorded battle is replayed.</summary>
    bool IsSpectating => false;

    /// <summary>The recorded winner of the battle that is replayed.</summary>
    CreepOwner? RecordedWinner => null;

    /// <summary>The sides are drawn exchanged.</summary>
    bool SwapPlayers => false;

    CreepOwner UserPlayerOwner => CreepOwner.UndefinedCreepOwner;

    /// <summary>Where between the last two ticks the current frame lies.</summary>
    float Interpolation => 0;

    void SignalBattleChatReceived(CreepOwner owner, int emoteId)
    {
    }

    /// <summary>Tells the local player why a cast was refused.</summary>
    void ShowToast(string text)
    {
    }
}

/// <summary>Facts of art templates that the simulation hands on to the views.</summary>
public interface ITemplateFacts
{
    float? LaneSortingFactor(ViewableBattleObject view) => null;
}

/// <summary>Localized texts.</summary>
public interface IBattleTexts
{
    int LanguageId => 0;

    string Get(string key, params object[] values) => key;

    /// <summary>For a text that few cards have.</summary>
    string GetOr(string key, string otherwise) => Get(key) is { Length: > 0 } text ? text : otherwise;
}

/// <summary>The texts of cards and messages; the client puts the localization here.</summary>
public static class BattleTexts
{
    public static IBattleTexts Current { get; set; } = new NoTexts();

    public static string Get(string key, params object[] values) => Current.Get(key, values);

    private sealed class NoTexts : IBattleTexts;
}

/// <summary>What a simulator calls up to. Each part has a version that does nothing.</summary>
public sealed class BattleSurroundings
{
    public static readonly BattleSurroundings None = new();

    public IBattleHost Host { get; init; } = new NoHost();
    public IBattleEvents Events { get; init; } = new NoEvents();
    public ITemplateFacts TemplateFacts { get; init; } = new NoTemplateFacts();

    private sealed class NoHost : IBattleHost;

    private sealed class NoEvents : IBattleEvents;

    private sealed class NoTemplateFacts : ITemplateFacts;
}
