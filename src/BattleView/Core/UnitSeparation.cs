namespace Gloamcraft.BattleView;

/// <summary>Calculates how two bodies in one lane move apart.</summary>
internal static class UnitSeparation
{
    /// <summary>
    /// The gap between two fighting bodies leaves room for an arm and a weapon of each. Large units lean further forward, so
    /// their gap is smaller.
    /// </summary>
    private const float FightingGap = 0.56f, GapOfTheLarge = 0.5f, OrdinaryRoom = 0.76f;

    /// <summary>Enemies that have passed each other by this distance no longer keep apart.</summary>
    private const float Passed = 0.3f;

    private const float Facing = 0.3f, SameLine = 0.8f, Turn = 0.04f;

    /// <summary>
    /// The required distance between friendly units along the lane and across it, as factors on the sum of their radii. It is
    /// smaller across the lane, because the unit behind can be seen over the head of the one in front.
    /// </summary>
    private const float AlongLane = 1.04f, AcrossLane = 0.9f;

    /// <summary>
    /// The camera looks down at an angle. On the screen, the head of a tall unit is therefore where that of a smaller unit
    /// further back would be.
    /// </summary>
    private const float HeadWidth = 0.58f, HeightAsDepth = 1.1f, DepthOfHead = 1.35f;

    public static void Part(UnitPlacement a, UnitPlacement b)
    {
        if (a.IsFriendOf(b))
            PartFriends(a, b);
        else if (a.Forward > 0)
            PartEnemies(a, b);
        else
            PartEnemies(b, a);
    }

    private static void PartEnemies(UnitPlacement left, UnitPlacement right)
    {
        if (left.HomeX > right.HomeX + Passed)
            return;
        var room = left.Radius + right.Radius;
        var gap = FightingGap + GapOfTheLarge * MathF.Max(0, room - OrdinaryRoom);
        var lacking = room + gap - (right.X - left.X);
        if (lacking > -Facing)
            Face(left, right);
        if (lacking <= 0)
            return;
        // The heavier unit moves less.
        var a = left.Radius * left.Radius;
        var b = right.Radius * right.Radius;
        left.X -= lacking * b / (a + b);
        right.X += lacking * a / (a + b);
    }

    /// <summary>Moves two enemies that meet towards a common line.</summary>
    private static void Face(UnitPlacement left, UnitPlacement right)
    {
        var aside = right.Z - left.Z;
        if (MathF.Abs(aside) > SameLine)
            return;
        left.Z += aside * Turn;
        right.Z -= aside * Turn;
    }

    /// <summary>Separates two friendly units, so that their bodies do not overlap and neither head hides the other.</summary>
    private static void PartFriends(UnitPlacement a, UnitPlacement b)
    {
        var room = a.Radius + b.Radius;
        Push(a, b, b.Z - a.Z, room * AlongLane, room * AcrossLane);
        Push(a, b, b.Z - a.Z + (b.Height - a.Height) * HeightAsDepth, HeadWidth, HeadWidth * DepthOfHead);
    }

    /// <summary>Moves two bodies apart until they are outside an ellipse around each other.</summary>
    private static void Push(UnitPlacement a, UnitPlacement b, float across, float width, float depth)
    {
        var u = (b.X - a.X) / width;
        var v = across / depth;
        var distance = MathF.Sqrt(u * u + v * v);
        if (distance >= 1)
            return;
        if (distance < 0.01f)
        {
            u = 0.1f * a.Forward;
            v = a.Id < b.Id ? 0.1f : -0.1f;
            distance = 0.1414f;
        }
        var push = (1 - distance) / distance / 2;
        a.X -= u * push * width;
        b.X += u * push * width;
        a.Z -= v * push * depth;
        b.Z += v * push * depth;
    }
}
