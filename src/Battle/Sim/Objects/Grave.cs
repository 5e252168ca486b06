namespace Gloamcraft.Battle;

/// <summary>Stays where a unit died, for a set time.</summary>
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
