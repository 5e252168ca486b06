using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// Where a unit's body is seen. In the simulation it is a point on its lane, and others may stand on the same one.
/// </summary>
internal sealed class UnitPlacement(MinionView view)
{
    /// <summary>A group enters in rows of so many, each in the gaps of the one before.</summary>
    private const int Row = 3;

    private const float OrdinaryHeight = 1.3f;

    /// <summary>As far from the field's middle bodies are seen whole.</summary>
    private const float BeforeGate = 5.7f;

    public readonly MinionView View = view;

    /// <summary>The true place along the lane, in the world; and the seat across it, to which the body returns.</summary>
    public float HomeX, HomeZ;

    /// <summary>The place in which it is seen; across the lane it counts from the lane's middle.</summary>
    public float X, Z;

    public float Radius, Height;

    /// <summary>1 marches to the right.</summary>
    public int Forward;

    /// <summary>It has found its troop, in this frame.</summary>
    public bool IsCounted;

    private float shift;
    private bool isSeated;

    public long Id => View.Data?.InstanceId ?? 0;

    public bool IsFriendOf(UnitPlacement other) => Forward == other.Forward;

    public void StandUp() => isSeated = false;

    /// <summary>At its true place of this frame, and as far from it as it was.</summary>
    public void Begin(CreepGroup group, int index)
    {
        (Forward, Radius, Height) = (View.IsLeftPlayer ? 1 : -1, View.BodyRadius, View.Height);
        if (!isSeated)
            TakeSeat(group, index);
        HomeX = View.Data!.InterpolatedPosition().x;
        X = HomeX + shift;
    }

    /// <summary>Nobody is seen far from where he is, and least of all ahead of it.</summary>
    public void Settle(float front, float back, float ahead, float behind)
    {
        Z = Scalar.Clamp(Z, -front, back);
        shift = Forward * Scalar.Clamp((X - HomeX) * Forward, -behind, ahead);
        // Nobody is pushed into a gate.
        var room = MathF.Max(BeforeGate, MathF.Abs(HomeX));
        X = Scalar.Clamp(HomeX + shift, -room, room);
        shift = X - HomeX;
    }

    public void Show()
    {
        shift = X - HomeX;
        View.TargetZOffset = new Vector3(shift, 0, Z);
    }

    /// <summary>Where one of a group enters, from the group's true place.</summary>
    public static Vector3 PlaceInGroup(int index, int count, int forward)
    {
        if (count == 1)
            return Vector3.Zero;
        var (row, column) = (index / Row, index % Row);
        var places = Math.Min(Row, count - row * Row);
        var settings = BattleObjectView.BattleSettings;
        var elbowroom = settings.MaxInLaneMinionDistance;
        return new Vector3(
            -forward * row * settings.GroupXOffset, 0, (column - (places - 1) / 2f) * elbowroom + row % 2 * elbowroom / 3);
    }

    private void TakeSeat(CreepGroup group, int index)
    {
        isSeated = true;
        var count = group.Creeps.Count;
        var place = PlaceInGroup(index, count, Forward);
        (shift, HomeZ) = (place.x, place.z);
        if (count == 1)
        {
            // The tall stand at the back, the rest by turns, so that those who meet don't hide the next two.
            var turn = (View.Data!.InstanceId * 7 % 5 - 2) * 0.1f;
            HomeZ = Scalar.Clamp((group.Height - OrdinaryHeight) * 1.2f + turn, -0.6f, 0.6f);
        }

        Z = HomeZ;
    }
}
