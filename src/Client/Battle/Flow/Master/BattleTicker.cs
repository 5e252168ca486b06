namespace Gloamcraft.Client;

/// <summary>Updates the battle every frame and removes it when its scene is unloaded.</summary>
public sealed class BattleTicker : PseudoSingleton<BattleTicker>
{
    private BattleStarter? currentBattleStarter;

    public static void CreateBattleTicker()
    {
        if (!Instance.Alive())
            CreateRootSceneObject<BattleTicker>("BattleTicker");
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        currentBattleStarter = BattleModel.Instance.BattleStarter;
    }

    protected override void EngineUpdate() => BattleMaster.Instance.Tick(Clock.FrameTime);

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        AudioSystem.PostEvent(GuiAudioSettingsZL.BattleUnloaded);
        BattleMaster.Instance.Clear();
        // If the player watches a replay again, the next starter is already set and must not be cleared.
        if (BattleModel.Instance.BattleStarter == currentBattleStarter)
            BattleModel.Instance.ClearActiveBattleStarter();
    }
}
