namespace Gloamcraft.BattleView;

/// <summary>How two bodies on one lane make room for each other.</summary>
internal static class UnitSeparation
{
    /// <summary>Between the bodies of two who fight: an arm and a blade from each. The large lean further into a blow.</summary>
    private const float FightingGap = 0.56f, GapOfTheLarge = 0.5f, OrdinaryRoom = 0.76f;

    /// <summary>Enemies this far past each other have met, and go on.</summary>
    private const float Passed = 0.3f;

    private const float Facing = 0.3f, SameLine = 0.8f, Turn = 0.04f;

    /// <summary>
    /// Of two friends' widths: along the lane, and across it, where the farther one looks over the nearer one's head.
    /// </summary>
    private const float AlongLane = 1.04f, AcrossLane = 0.9f;

    /// <summary>
    /// The camera looks down: on the screen a taller unit's head is where a smaller one's would be that stands farther back.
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
        // The heavier one gives way less.
        var (a, b) = (left.Radius * left.Radius, right.Radius * right.Radius);
        left.X -= lacking * b / (a + b);
        right.X += lacking * a / (a + b);
    }

    /// <summary>Those who meet come into one line.</summary>
    private static void Face(UnitPlacement left, UnitPlacement right)
    {
        var aside = right.Z - left.Z;
        if (MathF.Abs(aside) > SameLine)
            return;
        left.Z += aside * Turn;
        right.Z -= aside * Turn;
    }

    /// <summary>No body stands in another, and no head hides behind another one.</summary>
    private static void PartFriends(UnitPlacement a, UnitPlacement b)
    {
        var room = a.Radius + b.Radius;
        Push(a, b, b.Z - a.Z, room * AlongLane, room * AcrossLane);
        Push(a, b, b.Z - a.Z + (b.Height - a.Height) * HeightAsDepth, HeadWidth, HeadWidth * DepthOfHead);
    }

    /// <summary>Out of an ellipse around each other.</summary>
    private static void Push(UnitPlacement a, UnitPlacement b, float across, float width, float depth)
    {
        var (u, v) = ((b.X - a.X) / width, across / depth);
        var distance = MathF.Sqrt(u * u + v * v);
        if (distance >= 1)
            return;
        if (distance < 0.01f)
            (u, v, distance) = (0.1f * a.Forward, a.Id < b.Id ? 0.1f : -0.1f, 0.1414f);
        var push = (1 - distance) / distance / 2;
        a.X -= u * push * width;
        b.X += u * push * width;
        a.Z -= v * push * depth;
        b.Z += v * push * depth;
    }
}
