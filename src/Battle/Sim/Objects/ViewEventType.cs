namespace Gloamcraft.Battle;

/// <summary>
/// The kinds of events that the simulation reports to the views. Their names are hashed and matched against animation states.
/// </summary>
public enum ViewEventType
{
    None = 0,
    Start = 1,
    End = 2,
    Remaining5 = 3,
    Remaining2 = 4,
    Remaining1 = 5,
    TargetReached = 6,
    UnitDied = 7,
    DamageUnit = 8,
    HealUnit = 9,
    Reset = 10,
    Tick = 11,
    Attack = 12,
    PreparationEnd = 13,
    ProjectileArrived = 14,
    ProjectileFired = 15,
    ProjectileHit = 16,
    AttackStart = 17,
    AttackInterrupt = 18,
    TargedAdded = 19,
    TargetExit = 20,
    SwitchSide = 21,
    ManaGain = 22,
    CardPlayed = 23,
    DurationEnded = 24,
    SpecialMove = 25,
    Transmute = 26,
    Decay = 27,
    CollectSouls = 28,
}
