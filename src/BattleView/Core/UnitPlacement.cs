using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// The displayed position of a unit's body. In the simulation a unit is a point on its lane, and several units can have the
/// same position.
/// </summary>
internal sealed class UnitPlacement(MinionView view)
{
    /// <summary>
    /// The number of units per row when a group appears. Each row is shifted to fill the gaps of the row before.
    /// </summary>
    private const int Row = 3;

    private const float OrdinaryHeight = 1.3f;

    /// <summary>The distance from the centre of the field up to which the gates do not hide any part of a body.</summary>
    private const float BeforeGate = 5.7f;

    public readonly MinionView View = view;

    /// <summary>The real position along the lane, and the preferred position across it, both in world coordinates.</summary>
    public float HomeX, HomeZ;

    /// <summary>The displayed position. Z is measured from the centre of the lane.</summary>
    public float X, Z;

    public float Radius, Height;

    /// <summary>1 if the unit walks to the right, -1 if it walks to the left.</summary>
    public int Forward;

    /// <summary>True if the unit has been assigned to a group in this frame.</summary>
    public bool IsCounted;

    private float shift;
    private bool hasPosition;

    public long Id => View.Data?.InstanceId ?? 0;

    public bool IsFriendOf(UnitPlacement other) => Forward == other.Forward;

    public void ResetPosition() => hasPosition = false;

    /// <summary>Starts a frame at the unit's current real position plus the offset from the previous frame.</summary>
    public void Begin(CreepGroup group, int index)
    {
        Forward = View.IsLeftPlayer ? 1 : -1;
        Radius = View.BodyRadius;
        Height = View.Height;
        if (!hasPosition)
            ChoosePosition(group, index);
        HomeX = View.Data!.InterpolatedPosition().x;
        X = HomeX + shift;
    }

    /// <summary>Limits the distance from the real position. The limit in the walking direction is especially small.</summary>
    public void Settle(float front, float back, float ahead, float behind)
    {
        Z = Scalar.Clamp(Z, -front, back);
        shift = Forward * Scalar.Clamp((X - HomeX) * Forward, -behind, ahead);
        // Bodies must not be pushed into a gate.
        var room = MathF.Max(BeforeGate, MathF.Abs(HomeX));
        X = Scalar.Clamp(HomeX + shift, -room, room);
        shift = X - HomeX;
    }

    public void Show()
    {
        shift = X - HomeX;
        View.TargetZOffset = new Vector3(shift, 0, Z);
    }

    /// <summary>The offset of one unit from the position of its group when the group appears.</summary>
    public static Vector3 PlaceInGroup(int index, int count, int forward)
    {
        if (count == 1)
            return Vector3.Zero;
        var row = index / Row;
        var column = index % Row;
        var places = Math.Min(Row, count - row * Row);
        var settings = BattleObjectView.BattleSettings;
        var spacing = settings.MaxInLaneMinionDistance;
        return new Vector3(
            -forward * row * settings.GroupXOffset, 0, (column - (places - 1) / 2f) * spacing + row % 2 * spacing / 3);
    }

    private void ChoosePosition(CreepGroup group, int index)
    {
        hasPosition = true;
        var count = group.Creeps.Count;
        var place = PlaceInGroup(index, count, Forward);
        shift = place.x;
        HomeZ = place.z;
        if (count == 1)
        {
            // Tall units are placed at the back. The others vary, so that units that meet do not hide the ones behind them.
            var turn = (View.Data!.InstanceId * 7 % 5 - 2) * 0.1f;
            HomeZ = Scalar.Clamp((group.Height - OrdinaryHeight) * 1.2f + turn, -0.6f, 0.6f);
        }

        Z = HomeZ;
    }
}
