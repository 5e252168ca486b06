namespace Gloamcraft.Battle;

/// <summary>The services around a simulator that it calls. Each has a default that does nothing.</summary>
public sealed class BattleServices
{
    public static readonly BattleServices None = new();

    public IBattleHost Host { get; init; } = new NoHost();
    public IBattleEvents Events { get; init; } = new NoEvents();
    public ITemplateFacts TemplateFacts { get; init; } = new NoTemplateFacts();

    private sealed class NoHost : IBattleHost;

    private sealed class NoEvents : IBattleEvents;

    private sealed class NoTemplateFacts : ITemplateFacts;
}
