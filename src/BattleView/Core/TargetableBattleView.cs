namespace Gloamcraft.BattleView;

/// <summary>The view of something that can be hit or aimed at, and so has a size.</summary>
public class TargetableBattleView : BattleObjectView
{
    [Authored] protected float height = 1;

    /// <summary>Within a lane, the higher it is, the farther back the unit stands.</summary>
    [Authored] protected float laneSortingFactor = 1;

    public virtual float Height => height;

    public virtual float LaneSortingFactor => laneSortingFactor;

    public virtual Vector3 SpinePosition => BodyCenterPosition;

    public Vector3 BodyCenterPosition => Transform.Position + Vector3.Up * (height * 0.5f);

    public Vector3 HeadPosition => Transform.Position + Vector3.Up * height;
}
