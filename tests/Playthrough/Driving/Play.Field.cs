using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Playthrough;

/// <summary>Adds units and spells to an offline battle, without using the hand or mana.</summary>
public sealed partial class Play
{
    [Step("summon UNIT X LANE", "places a unit at x (-6 to 6; from 0 on it is the opponent's) in the lane -1, 0 or 1")]
    public Play Summon(UnitType unit, float x, int lane)
    {
        Summon(unit, x < 0 ? CreepOwner.LeftPlayer : CreepOwner.RightPlayer, new NVector2(x, lane));
        return this;
    }

    [Step("wound SIDE PERCENT", "sets the health of the wizard on the left or right")]
    public Play Wound(string side, double percent)
    {
        var field = BattleMaster.Instance.Simulator!.Controller;
        var wizard = side == "right" ? field.RightPlayerWizardCreep : field.LeftPlayerWizardCreep;
        wizard!.TakeDamage(null, wizard.CurrentHealth - wizard.MaxHealth * ((float)percent / 100).ToNFloat(), null);
        return this;
    }

    [Step("tally NAME", "prints the number of units and the wizard's health for each side, with that name")]
    public Play Tally(string name)
    {
        var field = BattleMaster.Instance.Simulator!.Controller;
        string Side(WizardCreep wizard)
        {
            var units = field.AllCreeps.Count(unit => !unit.IsWizardly && unit.IsActive && unit.Owner == wizard.Owner);
            return $"{units} units, wizard at {100 * (float)wizard.CurrentHealthPercent:0} %";
        }

        Console.WriteLine($"{name}: left {Side(field.LeftPlayerWizardCreep!)}; right {Side(field.RightPlayerWizardCreep!)}");
        return this;
    }

    [Step("film FILE FRAMES SECONDS", "saves the pictures FILE-0.png and so on, that many seconds apart")]
    public Play Film(string file, int frames, double seconds)
    {
        for (var frame = 0; frame < frames; frame++)
            Shot($"{file}-{frame}.png").Step(seconds);
        return this;
    }

    public static Creep Summon(UnitType unit, CreepOwner owner, NVector2 position) =>
        BattleMaster.Instance.Simulator?.Controller.SpawnCreep(unit, owner, position)
        ?? throw new PlayException("No battle is running.");
}
