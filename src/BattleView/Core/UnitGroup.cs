namespace Gloamcraft.BattleView;

/// <summary>What the badge over a unit says: it may stand for all who crowd around it.</summary>
/// <param name="Count">0 when another unit's badge stands for this one.</param>
/// <param name="Health">Of all of them.</param>
/// <param name="Rear">On the ground, behind the last of them.</param>
internal readonly record struct UnitGroupBadge(int Count, float Health, Vector3 Rear)
{
    public static UnitGroupBadge OfOne(CreepView unit) =>
        new(1, (float)unit.Creep!.CurrentHealthPercent, unit.Transform.Position);
}

/// <summary>Friends who stand close together. Over many heads there is no room for a badge each, so they share one.</summary>
internal sealed class UnitGroup
{
    /// <summary>Between them there would be no room for a plate.</summary>
    private const float Near = 1.35f;

    /// <summary>Two are counted at a glance.</summary>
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
        var (leader, rear) = (members[0], members[0]);
        var (health, whole) = (0f, 0f);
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
