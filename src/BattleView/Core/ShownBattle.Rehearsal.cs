using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

// A battle that is only shown as an example. It has no player, no sound and no listeners.
public sealed partial class ShownBattle
{
    public bool IsRehearsal { get; private init; }

    /// <summary>
    /// The views are destroyed together with the scene. The caller must update the battle every frame and end it.
    /// </summary>
    public static ShownBattle BeginRehearsal(Scene scene, BattleInitializationData data)
    {
        AudioSystem.SilentScene = scene;
        ViewPool.Home = scene.Roots[0];
        VFXPool.Instance.Clear();
        var battle = new ShownBattle { IsRehearsal = true };
        var services = new BattleServices { TemplateFacts = new ViewTemplateFacts() };
        battle.Begin(data, new OfflineTimeline(new OfflineTickProvider(data)), services, listener: null);
        data.Settings.MapSettings!.InstantiateAll(battle.Simulator!);
        battle.ViewController = new BattleViewController3D();
        return battle;
    }

    public void EndRehearsal()
    {
        Close();
        VFXPool.Instance.Clear();
        ViewPool.Home = null;
        AudioSystem.SilentScene = null;
    }
}
