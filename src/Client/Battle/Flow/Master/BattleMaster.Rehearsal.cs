using Gloamcraft.Battle;

namespace Gloamcraft.Client;

// A battle that only shows something: nobody plays it, hears it or is told of it.
public sealed partial class BattleMaster
{
    private static BattleMaster? rehearsal;

    /// <summary>The battle that the views belong to.</summary>
    public static BattleMaster Shown => rehearsal ?? Instance;

    public bool IsRehearsal => this == rehearsal;

    /// <summary>Its views go with the scene. The caller gives it its frames, and ends it.</summary>
    public static BattleMaster BeginRehearsal(Scene scene, BattleInitializationData battleData)
    {
        AudioSystem.SilentScene = scene;
        ViewPool.Home = scene.Roots[0];
        VFXPool.Instance.Clear();
        var master = rehearsal = new BattleMaster { scheduler = new ViewScheduler(), Timeline = battleData.BuildTimeline() };
        var surroundings = new BattleSurroundings { TemplateFacts = new ViewTemplateFacts() };
        CurrentBattle.Shown = master.Simulator =
            new BattleSimulator(battleData, null, master.Timeline, master.scheduler, surroundings);
        battleData.Settings.MapSettings!.InstantiateAll(master.Simulator);
        master.ViewController = new BattleViewController3D();
        return master;
    }

    public static void EndRehearsal()
    {
        rehearsal?.Clear();
        rehearsal = null;
        VFXPool.Instance.Clear();
        ViewPool.Home = null;
        AudioSystem.SilentScene = null;
    }
}
