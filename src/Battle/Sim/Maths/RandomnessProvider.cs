namespace Gloamcraft.Battle;

/// <summary>The random generator of a battle, with methods to pick from lists and shuffle them.</summary>
public sealed class RandomnessProvider(int seed)
{
    private readonly SimpleRandom implementation = new(seed);

    /// <summary>The seed for every generator of a battle: a hash of its id that is the same on every platform.</summary>
    public static int SeedFor(string battleId)
    {
        var hash = 0;
        foreach (var unit in battleId)
            hash = unchecked(31 * hash + unit);
        return hash;
    }

    public int Range(int min, int max) => implementation.Range(min, max);

    public NFloat Range(NFloat min, NFloat max) => implementation.Range(min, max);

    public bool Proc(NFloat procChance) => implementation.nextFloat() <= procChance;

    public bool NextBoolean() => implementation.nextBoolean();

    /// <summary>
    /// Never returns the last element unless it is the only one. This cannot be fixed, because all peers share this random
    /// sequence.
    /// </summary>
    public T? GetRandom<T>(IList<T>? list) =>
        list == null || list.Count == 0 ? default : list[Range(0, list.Count - 1)];

    /// <summary>Never moves the last element. This cannot be fixed, because all peers share this random sequence.</summary>
    public void Shuffle<T>(IList<T> list)
    {
        for (var i = 0; i < list.Count; i++)
        {
            var j = Range(i, list.Count - 1);
            (list[i], list[j]) = (list[j], list[i]);
        }
    }
}
