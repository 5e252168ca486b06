namespace Gloamcraft.BattleView;

/// <summary>The view of an object that can be hit or targeted.</summary>
public class TargetableBattleView : BattleObjectView
{
    [Authored] protected float height = 1;

    /// <summary>How strongly the height of the unit moves it back within its lane.</summary>
    [Authored] protected float laneSortingFactor = 1;

    public virtual float Height => height;

    public virtual float LaneSortingFactor => laneSortingFactor;

    public virtual Vector3 SpinePosition => BodyCenterPosition;

    public Vector3 BodyCenterPosition => Transform.Position + Vector3.Up * (height * 0.5f);

    public Vector3 HeadPosition => Transform.Position + Vector3.Up * height;
}
