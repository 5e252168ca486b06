namespace Gloamcraft.Platform;

/// <summary>Compares the names of sound events with patterns, in which a * stands for any characters.</summary>
public static class SoundNames
{
    public static bool Matches(ReadOnlySpan<char> name, ReadOnlySpan<char> pattern)
    {
        var star = pattern.IndexOf('*');
        if (star < 0)
            return name.SequenceEqual(pattern);
        if (!name.StartsWith(pattern[..star]))
            return false;
        for (var rest = name[star..]; ; rest = rest[1..])
        {
            if (Matches(rest, pattern[(star + 1)..]))
                return true;
            if (rest.IsEmpty)
                return false;
        }
    }

    /// <summary>Returns whether there is a name that matches both patterns.</summary>
    public static bool Overlap(ReadOnlySpan<char> one, ReadOnlySpan<char> other)
    {
        if (one.IsEmpty || other.IsEmpty)
            return one.Trim('*').IsEmpty && other.Trim('*').IsEmpty;
        if (one[0] == '*')
            return Overlap(one[1..], other) || Overlap(one, other[1..]);
        return other[0] == '*' ? Overlap(other, one) : one[0] == other[0] && Overlap(one[1..], other[1..]);
    }
}
