/*
 * Counts its remaining time down by dT in each update; when none is left, it calls OnDurationEnded
 * while still active and then deactivates itself.
 */
namespace Gloamcraft.Battle;

/// <summary>Remains for a fixed time at the position where a unit died.</summary>
[ShouldBeSerialized]
public partial class Grave : ViewableBattleObject
{
    [Streamed] private NFloat durartion;

    public Grave(Creep replaced, NFloat duration, CreepOwner newOwner)
    {
        Position = replaced.Position;
        Owner = newOwner;
        name = "Grave";
        templatePath = GraveFolder;
        Parent = replaced;
        durartion = duration;
    }

    protected override void OnAct(NFloat dT)
    {
        // With TickDuration (raw 3276), a duration of 1 (raw 65536) has raw 16 left after 20 ticks
        // and ends in the 21st.
        durartion -= dT;
        if (durartion > NFloat.Zero)
            return;
        OnDurationEnded();
        Deactivate();
    }

    protected virtual void OnDurationEnded()
    {
    }
}
