using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Playthrough;

/// <summary>Looking at the effect of any card, also of one that no player can own.</summary>
public sealed partial class Play
{
    private Skirmish? skirmish;

    [Step("cast CARD [SIDE]", "in a practice: fresh units of both sides, then the card is cast by left or right")]
    public Play Cast(string card, string side = "left")
    {
        BattleStarted();
        skirmish = new Skirmish(Master.Simulator!, side == "right" ? CreepOwner.RightPlayer : CreepOwner.LeftPlayer);
        skirmish.Clear();
        Step(1.5);
        skirmish.Muster();
        Step(1.2);
        return skirmish.Cast(Enum.Parse<SpellType>(card, ignoreCase: true)) != null
            ? this
            : throw new PlayException($"'{card}' is refused.");
    }

    [Step("fell", "the unit dies at which the last 'cast' was aimed")]
    public Play FellTarget()
    {
        (skirmish ?? throw new PlayException("Nothing was cast.")).FellTarget();
        return this;
    }
}
