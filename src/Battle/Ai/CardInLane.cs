namespace Gloamcraft.Battle;

/// <summary>A card and a lane in which a bot might play it: the input of the card's scoring method.</summary>
/// <param name="reach">The greatest distance from its wizard at which a unit may start.</param>
public readonly struct CardInLane(
    AIBrainV4 brain, CardInfo card, Lane lane, BrainMechanicsSettings settings, NFloat reach = default)
{
    public AIBrainV4 Brain => brain;
    public CardInfo Card => card;
    public Lane Lane => lane;
    public BrainMechanicsSettings Settings => settings;
    public NFloat Reach => reach;

    public WizardPlayer Player => brain.WizardPlayer;
    public WizardCreep MyWizard => brain.MyWizard;
    public NFloat HalfField => lane.Controller.Grid.HalfWidth;

    public List<Creep> Own => lane.GetCreeps(Side)!;
    public List<Creep> Enemy => lane.GetCreeps(EnemySide)!;
    public List<CreepGroup> OwnGroups => lane.GetCreepGroups(Side)!;
    public List<CreepGroup> EnemyGroups => lane.GetCreepGroups(EnemySide)!;

    public List<Creep> OwnElsewhere => AIBrainV4.GetAllOtherCreeps(Lanes, lane, Side);
    public List<Creep> EnemyElsewhere => AIBrainV4.GetAllOtherCreeps(Lanes, lane, EnemySide);
    public List<Creep> AllOwn => AIBrainV4.GetAllCreeps(Lanes, Side);
    public List<Creep> AllEnemy => AIBrainV4.GetAllCreeps(Lanes, EnemySide);
    public List<CreepGroup> AllOwnGroups => AIBrainV4.GetAllCreepGroups(Lanes, Side);
    public List<List<Creep>> OwnByLane => AIBrainV4.GetAllCreepsPerLaneForOwner(Lanes, Side);
    public List<List<Creep>> EnemyByLane => AIBrainV4.GetAllCreepsPerLaneForOwner(Lanes, EnemySide);

    /// <summary>The units of both sides that died in this battle.</summary>
    public List<Creep> Fallen => lane.Controller.BattleTracker.DeadStuff;

    private CreepOwner Side => brain.Owner;
    private CreepOwner EnemySide => CreepOwnerUtil.GetOpposite(brain.Owner);
    private List<Lane> Lanes => lane.Controller.AllLanes;
}
