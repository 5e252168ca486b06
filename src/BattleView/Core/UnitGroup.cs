namespace Gloamcraft.BattleView;

/// <summary>The contents of the badge over a unit, which can represent a whole group.</summary>
/// <param name="Count">0 if the badge of another unit represents this one.</param>
/// <param name="Health">The combined health of the group.</param>
/// <param name="Rear">The position on the ground behind the last unit of the group.</param>
internal readonly record struct UnitGroupBadge(int Count, float Health, Vector3 Rear)
{
    public static UnitGroupBadge OfOne(CreepView unit) =>
        new(1, (float)unit.Creep!.CurrentHealthPercent, unit.Transform.Position);
}

/// <summary>
/// Friendly units that stand close together. There is no room for a badge over each of them, so they share one.
/// </summary>
internal sealed class UnitGroup
{
    /// <summary>The distance below which there is no room for two badges.</summary>
    private const float Near = 1.35f;

    /// <summary>The smallest group with a shared badge. Two units can be counted at a glance.</summary>
    private const int Smallest = 3;

    private readonly List<UnitPlacement> members = [];

    public void Label(List<UnitPlacement> bodies)
    {
        foreach (var body in bodies)
            body.IsCounted = false;
        foreach (var body in bodies)
        {
            if (!body.IsCounted)
                Label(bodies, body);
        }
    }

    private void Label(List<UnitPlacement> bodies, UnitPlacement first)
    {
        members.Clear();
        Join(first);
        for (var i = 0; i < members.Count; i++)
        {
            foreach (var body in bodies)
            {
                if (!body.IsCounted && body.IsFriendOf(first) && MathF.Abs(body.X - members[i].X) < Near)
                    Join(body);
            }
        }

        if (members.Count >= Smallest)
            ShareBadge();
        else
            members.ForEach(static member => member.View.Badge = UnitGroupBadge.OfOne(member.View));
    }

    private void Join(UnitPlacement body)
    {
        body.IsCounted = true;
        members.Add(body);
    }

    private void ShareBadge()
    {
        var leader = members[0];
        var rear = members[0];
        var health = 0f;
        var whole = 0f;
        foreach (var member in members)
        {
            var creep = member.View.Creep!;
            health += (float)creep.CurrentHealth;
            whole += (float)creep.MaxHealth;
            if (member.Id < leader.Id)
                leader = member;
            if (member.X * member.Forward < rear.X * member.Forward)
                rear = member;
            member.View.Badge = default;
        }

        var place = rear.View.Data!.InterpolatedPosition() with { x = rear.X - rear.Forward * (rear.Radius + 0.1f) };
        leader.View.Badge = new UnitGroupBadge(members.Count, health / whole, place);
    }
}
