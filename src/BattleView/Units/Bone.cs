namespace Gloamcraft.BattleView;

/// <summary>The parts of a character to which effects can be attached.</summary>
public enum Bone
{
    Pelvis = 0,
    Spine = 1,
    Neck = 2,
    Head = 3,
    L_Clavicle = 4,
    L_UpperArm = 5,
    L_Forearm = 6,
    L_Hand = 7,
    R_Clavicle = 8,
    R_UpperArm = 9,
    R_Forearm = 10,
    R_Hand = 11,
    Root = 1000,
}

public sealed class BoneInfo
{
    public Bone Bone;
    public Transform? Transform;
}
