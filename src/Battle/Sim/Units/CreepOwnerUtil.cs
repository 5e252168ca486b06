/*
 * Translates the side of a unit into masks, names, directions and the user's point of view. ToMask
 * builds a filter from a side, and IsSet tests an object against such a filter. BitFor settles
 * which bit an object has, so a new kind of unit needs a change there or in IsSet. The questions
 * about the screen and the user are answered by the host of the current battle.
 */
namespace Gloamcraft.Battle;

[Flags]
public enum CreepOwnersMask
{
    Empty = 0,
    LeftPlayer = 1,
    RightPlayer = 2,
    NonPlayingCharater = 4,
    LeftWizard = 8,
    RightWizard = 16,
    LeftBuildings = 32,
    RightBuildings = 64,
    /// <summary>
    /// LeftPlayer and RightPlayer together, 1 + 2, without NonPlayingCharater.
    /// </summary>
    AllMinions = 3,
    /// <summary>
    /// The sum of the single bits from 1 to 64. A new bit must be added here too.
    /// </summary>
    All = 127,
}

public static class CreepOwnerUtil
{
    public static CreepOwner GetOpposite(CreepOwner owner) => owner switch
    {
        CreepOwner.LeftPlayer => CreepOwner.RightPlayer,
        CreepOwner.RightPlayer => CreepOwner.LeftPlayer,
        _ => owner,
    };

    /// <summary>Buildings are never included.</summary>
    public static CreepOwnersMask ToMask(CreepOwner owner, bool includeWizards) => owner switch
    {
        CreepOwner.LeftPlayer => CreepOwnersMask.LeftPlayer | (includeWizards ? CreepOwnersMask.LeftWizard : 0),
        CreepOwner.RightPlayer => CreepOwnersMask.RightPlayer | (includeWizards ? CreepOwnersMask.RightWizard : 0),
        CreepOwner.NonPlayingCharater => CreepOwnersMask.NonPlayingCharater,
        _ => CreepOwnersMask.Empty,
    };

    /// <summary>Towers and wizards have their own bits and never match the bit of their side's ordinary units.</summary>
    public static bool IsSet(this CreepOwnersMask mask, BaseBattleObject? battleObject)
    {
        if (battleObject == null)
            return false;
        // The type of the object selects the pair of bits and the owner selects one of the pair. A
        // tower of the right player gives 64, so the mask 2 | 16 does not match it.
        var bit = battleObject switch
        {
            WizardDefenseTowerCreep => BitFor(battleObject.Owner, CreepOwnersMask.LeftBuildings, CreepOwnersMask.RightBuildings),
            WizardCreep => BitFor(battleObject.Owner, CreepOwnersMask.LeftWizard, CreepOwnersMask.RightWizard),
            _ => BitFor(battleObject.Owner, CreepOwnersMask.LeftPlayer, CreepOwnersMask.RightPlayer),
        };
        return (mask & bit) != 0;
    }

    public static string ToStringLookup(CreepOwner owner) => owner switch
    {
        CreepOwner.LeftPlayer => "LeftPlayer",
        CreepOwner.RightPlayer => "RightPlayer",
        CreepOwner.NonPlayingCharater => "NonPlayingCharater",
        _ => "undefined",
    };

    /// <summary>
    /// Only the left player faces toward positive x. Any other owner, including NonPlayingCharater,
    /// gets -1.
    /// </summary>
    public static NVector2 BattlefieldForward(CreepOwner owner) =>
        new(owner == CreepOwner.LeftPlayer ? NFloat.One : -NFloat.One, NFloat.Zero);

    /// <summary>Whether this side is drawn on the left of the screen.</summary>
    public static bool IsOnTheLeft(CreepOwner owner) => owner == CreepOwner.LeftPlayer != Host.SwapPlayers;

    public static bool IsControlledByUser(CreepOwner owner) => owner == Host.UserPlayerOwner;

    /// <summary>
    /// Looked up on each use, and falls back to BattleServices.None when no battle is running.
    /// </summary>
    private static IBattleHost Host => (CurrentBattle.Simulator?.HostServices ?? BattleServices.None).Host;

    private static CreepOwnersMask BitFor(CreepOwner owner, CreepOwnersMask left, CreepOwnersMask right) => owner switch
    {
        CreepOwner.LeftPlayer => left,
        CreepOwner.RightPlayer => right,
        CreepOwner.NonPlayingCharater => CreepOwnersMask.NonPlayingCharater,
        _ => CreepOwnersMask.Empty,
    };
}
