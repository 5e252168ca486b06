namespace Gloamcraft.Client;

/// <summary>Asks its strategies in every frame, and leaves a battle the line to itself.</summary>
public sealed class AnalyticsBatchingStrategyZL : CompositeBatchingStrategy
{
    public AnalyticsBatchingStrategyZL(params BatchingStrategy[] strategies) : base(strategies) =>
        NEngineEvents.Update += OnUpdate;

    public override bool ShouldFlush => !Navigation.Instance.IsOnBattleScene && base.ShouldFlush;

    public override void Cleanup()
    {
        NEngineEvents.Update -= OnUpdate;
        base.Cleanup();
    }

    private void OnUpdate()
    {
        if (ShouldFlush)
            VorhaleAnalytics.Instance.Flush();
    }
}
