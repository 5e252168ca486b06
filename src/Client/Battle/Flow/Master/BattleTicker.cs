namespace Gloamcraft.Client;

/// <summary>Gives the battle master its frames, and takes the battle with it when its scene goes.</summary>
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
        // A replay that is watched again has its next starter already.
        if (BattleModel.Instance.BattleStarter == currentBattleStarter)
            BattleModel.Instance.ClearActiveBattleStarter();
    }
}
