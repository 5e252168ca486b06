/*
 * Turns a chord name into a set of keys modulo 12 and finds its notes from there. Parse splits the
 * name into root, kind and optional bass. Contains and Key then look only at a key's remainder, so
 * the octave doesn't matter.
 */
using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>A chord such as "Em", "A7" or "D/F#".</summary>
public sealed class Chord
{
    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["5"] = [0, 7],
        ["6"] = [0, 4, 7, 9],
        ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["sus2"] = [0, 2, 7],
        ["sus4"] = [0, 5, 7],
        ["dim"] = [0, 3, 6],
    };

    private readonly HashSet<int> tones;
    private readonly int bass;

    private Chord(string name, int root, int[] kind, int bass)
    {
        Name = name;
        this.bass = bass;
        // The bass joins the set even if it is foreign to the chord, so Key counts it among the
        // numbered notes too.
        tones = [.. kind.Select(step => (root + step) % 12), bass];
    }

    public string Name { get; }

    public static Chord Parse(string name)
    {
        var parts = name.Split('/');
        var rootLength = parts[0].Length > 1 && parts[0][1] is '#' or 'b' ? 2 : 1;
        if (parts.Length > 2 || !Kinds.TryGetValue(parts[0][rootLength..], out var kind))
            throw new FormatException($"'{name}' is not a chord.");
        var root = Notes.KeyOf(parts[0][..rootLength] + "0") % 12;
        return new Chord(name, root, kind, parts.Length > 1 ? Notes.KeyOf(parts[1] + "0") % 12 : root);
    }

    public bool Contains(int key) => tones.Contains(key % 12);

    /// <summary>Returns a note of the chord. They are numbered upwards from the given key, and 0 is the bass note.</summary>
    public int Key(int number, int from)
    {
        // Number 0 looks only for the bass. For "D/F#" from key 48, 0 gives 54, while 1, 2 and 3
        // give 50, 54 and 57.
        for (var key = from; ; key++)
        {
            if (number == 0 ? key % 12 == bass : Contains(key) && --number == 0)
                return key;
        }
    }
}
