using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Counts the destroyed towers of the current battle and announces them.</summary>
internal static class TowerAnnouncer
{
    private const int TowersOfASide = 2;
    private const string Narrator = "WIZARDS_VO_FEMALE_NARRATOR_";

    private static int leftDestroyed, rightDestroyed;
    private static bool usersTowerWasHurt;

    public static void TowerBuilt(CreepOwner owner)
    {
        Destroyed(owner) = 0;
        usersTowerWasHurt = false;
    }

    public static void TowerHurt(CreepOwner owner)
    {
        if (usersTowerWasHurt || !CreepOwnerUtil.IsControlledByUser(owner))
            return;
        usersTowerWasHurt = true;
        AudioSystem.PostEvent(Narrator + "FIRST_TIME_PLAYER_TOWER_ATTACKED");
    }

    public static void TowerFell(CreepOwner owner)
    {
        if (leftDestroyed + rightDestroyed == 0)
            AudioSystem.PostEvent("INGAME_STATE_TOWER_FIRST_DEFEATED");
        var both = ++Destroyed(owner) == TowersOfASide;
        if (ShownBattle.Current.HasEnded)
            return;
        if (leftDestroyed == TowersOfASide != (rightDestroyed == TowersOfASide))
            AudioSystem.PostEvent("INGAME_STATE_TOWER_DEFENCES_DOWN");
        var whose = CreepOwnerUtil.IsControlledByUser(owner) ? "PLAYER" : "OPPONENT";
        AudioSystem.PostEvent(Narrator + (both ? $"BOTH_{whose}_TOWERS_DESTROYED" : $"FIRST_{whose}_TOWER_DESTROYED"));
    }

    private static ref int Destroyed(CreepOwner owner) =>
        ref owner == CreepOwner.LeftPlayer ? ref leftDestroyed : ref rightDestroyed;
}
