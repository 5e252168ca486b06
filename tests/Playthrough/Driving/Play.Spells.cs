/*
 * Stages a small fight in a practice and plays a card into it. Cast and Aim both call PlaceUnits,
 * which clears the field, places new units and stores the new SpellRehearsal; Point and KillTarget
 * later act on the target of that rehearsal. Cast plays the card through the rehearsal, while Aim
 * drags it from the player's hand and leaves the button pressed until a release.
 */
using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Playthrough;

/// <summary>Shows the effect of any card, including cards that players cannot own.</summary>
public sealed partial class Play
{
    private const int MostMana = 12;

    public static readonly IReadOnlyList<SpellRehearsal.Fighter> Fighters =
    [
        new(UnitType.Brute, true, -1.2f), new(UnitType.ShieldBearer, false, 1.2f), new(UnitType.SkeletonSwordsman, true, -1.6f),
        new(UnitType.Melee, false, 2.1f), new(UnitType.Ranged, true, -3.4f), new(UnitType.Ranged, false, 3.4f),
        new(UnitType.Treant, false, -3, 1), new(UnitType.Brute, false, -2.2f, -1), new(UnitType.Melee, true, 0, Falls: true),
    ];

    private SpellRehearsal? rehearsal;

    [Step("cast CARD [SIDE]", "in a practice: places new units for both sides, and casts the card for left or right")]
    public Play Cast(string card, string side = "left")
    {
        // Only the exact text 'right' chooses the right side; anything else means left.
        var caster = side == "right" ? CreepOwner.RightPlayer : CreepOwner.LeftPlayer;
        return PlaceUnits(caster).Cast(Enum.Parse<SpellType>(card, ignoreCase: true)) != null
            ? this
            : throw new PlayException($"'{card}' is refused.");
    }

    /// <summary>Waits until the card is drawn.</summary>
    [Step("aim CARD", "in a practice: places new units, fills the mana, and holds the card over them until 'release'")]
    public Play Aim(SpellType card)
    {
        BattleStarted().Until(() => InHand() != null, $"'{card}' in the hand");
        var units = PlaceUnits(CreepOwner.LeftPlayer);
        Master.UserPlayer!.ManaTimer.MaxMana = MostMana;
        Master.UserPlayer.Mana = MostMana;
        // InHand is asked again because frames have run since the first check. Between Until and
        // Press no frame runs, so the results are not null there.
        Until(() => VisibleGui.PressablePoint(InHand()!) != null, $"'{card}' to be pressed")
            .Press(VisibleGui.PressablePoint(InHand()!)!.Value);
        return PointAt(units.TargetOf(card)).Step(0.3);

        // Gives null if there is no battle controller, or if no visible, unscheduled slot holds
        // the card.
        CardInHandRenderer? InHand() => BattleSpellcastingController.Instance?.CardInHandList.Cards
            .FirstOrDefault(slot => slot is { Visible: true, IsScheduled: false } && slot.Card?.Settings?.SpellType == card);
    }

    [Step("point", "moves the pointer to the target of the last 'cast'")]
    public Play Point() =>
        PointAt(rehearsal?.Target ?? throw new PlayException("No card was cast, or its target is dead.")).Step(0.6);

    [Step("fell", "kills the target of the last 'cast'")]
    public Play KillTarget()
    {
        (rehearsal ?? throw new PlayException("Nothing was cast.")).KillTarget();
        return this;
    }

    /// <summary>
    /// The position is taken once, before the eight frames of the move, so a walking unit may have
    /// left it when the pointer arrives.
    /// </summary>
    private Play PointAt(Creep unit) => Move(BattleCameraController.Camera3D!.WorldToNScreen(unit.GetWorldPosition().SetY(0.5f)));

    private SpellRehearsal PlaceUnits(CreepOwner caster)
    {
        BattleStarted();
        rehearsal = new SpellRehearsal(Master.Simulator!, caster, Fighters);
        rehearsal.Clear();
        Step(1.5);
        rehearsal.PlaceUnits();
        Step(1.2);
        return rehearsal;
    }
}
