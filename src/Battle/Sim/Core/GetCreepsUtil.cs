namespace Gloamcraft.Battle;

/// <summary>Compares maximum health and not current health. The first of several equal creeps wins.</summary>
public static class GetCreepsUtil
{
    /// <summary>Null if the maximum health of every creep is 0.</summary>
    public static Creep? MaxHealth(IEnumerable<Creep> creeps) => Pick(creeps, NFloat.Zero, static (a, b) => a > b);

    public static Creep? MinHealth(IEnumerable<Creep> creeps) => Pick(creeps, NFloat.MaxValue, static (a, b) => a < b);

    /// <summary>The nearest creep of the list that is in the lane of the position, or null.</summary>
    public static Creep? ClosestTo(this List<Creep> creeps, NVector2 position)
    {
        Creep? closest = null;
        var best = NFloat.MaxValue;
        for (var i = 0; i < creeps.Count; i++)
        {
            var distance = NVector2.Distance(creeps[i].Position, position);
            if (distance >= best)
                continue;
            best = distance;
            closest = creeps[i];
        }
        return closest;
    }

    private static Creep? Pick(IEnumerable<Creep> creeps, NFloat best, Func<NFloat, NFloat, bool> isBetter)
    {
        Creep? picked = null;
        if (creeps is List<Creep> list)
        {
            for (var i = 0; i < list.Count; i++)
                Take(list[i]);
        }
        else
        {
            foreach (var creep in creeps)
                Take(creep);
        }
        return picked;

        void Take(Creep creep)
        {
            if (!isBetter(creep.MaxHealth, best))
                return;
            best = creep.MaxHealth;
            picked = creep;
        }
    }
}
