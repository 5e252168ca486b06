namespace Gloamcraft.Client;

/// <summary>
/// Checks its strategies every frame. Nothing is sent during a battle, so that the battle has the whole connection.
/// </summary>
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
