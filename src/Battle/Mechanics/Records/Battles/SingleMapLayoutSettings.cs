/*
 * Sets up the battlefield of a simulator: three parallel lanes, then one wizard on each side. Both
 * steps add to the simulator's controller and do not check what is already there, so a second call
 * of InstantiateAll would add three more lanes.
 */
namespace Gloamcraft.Battle;

/// <summary>The layout of the battlefield. Creates its lanes and wizards.</summary>
public partial class SingleMapLayoutSettings : SerializableSettings
{
    public NFloat LanePositions = 2;
    public float Width;
    public float Height;

    public void InstantiateAll(BattleSimulator simulator)
    {
        InstantiateLanes(simulator);
        InstantiateCastles(simulator);
    }

    /// <summary>Bottom, middle, top. This order decides between lanes at equal distance.</summary>
    public void InstantiateLanes(BattleSimulator simulator)
    {
        var battle = simulator.Controller;
        battle.AllLanes.Add(new Lane(battle, -LanePositions));
        battle.AllLanes.Add(new Lane(battle, NFloat.Zero));
        battle.AllLanes.Add(new Lane(battle, LanePositions));
    }

    public void InstantiateCastles(BattleSimulator simulator)
    {
        // Makes this simulator the current battle until the method returns, so both wizards are
        // added within that scope.
        using var current = CurrentBattle.Enter(simulator);
        var data = simulator.BattleData;
        // Half the width lies on each side of the centre: a Width of 10 puts the wizards at -5 and
        // 5, both on the middle lane's zero line.
        Place(CreepOwner.LeftPlayer, -Width, data.LeftPlayer!);
        Place(CreepOwner.RightPlayer, Width, data.RightPlayer!);

        void Place(CreepOwner side, float width, PlayerInitializationData player) =>
            simulator.Controller.AddWizard(side, new NVector2((NFloat)width * NFloat.Half, NFloat.Zero), player);
    }
}
