using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>A state: one clip, or several that a number blends.</summary>
public sealed class MachineState(string name)
{
    public string Name { get; } = name;

    public int Hash { get; } = StateNames.Hash(name);

    public float Speed { get; private init; } = 1;

    /// <summary>
    /// The hash of a number that the speed is multiplied by, for a clip that must last as long as something else.
    /// </summary>
    internal int? SpeedHash { get; private init; }

    /// <summary>The number that blends the clips; empty for one clip.</summary>
    public string BlendParameter { get; private init; } = "";

    internal int BlendHash { get; private init; }

    /// <summary>By ascending value of the blend.</summary>
    public IReadOnlyList<BlendedClip> Clips { get; private init; } = [];

    internal List<MachineTransition> Transitions { get; } = [];

    internal List<StateBehaviour> Behaviours { get; } = [];

    public Clip? Clip => Clips.Count > 0 ? Clips[0].Clip : null;

    public float Length => Clip is { } clip ? clip.Length / MathF.Max(MathF.Abs(Speed), 0.001f) : 0;

    internal static MachineState Read(ContentElement element, string? name = null)
    {
        var clips = element.Children.Where(child => child.Name == "Clip")
            .Select(child => new BlendedClip(child.Get<float>("at"), child.Get<Clip>("clip")!))
            .Where(blended => blended.Clip != null).OrderBy(blended => blended.At).ToList();
        if (element["clip"] != null && element.Get<Clip>("clip") is { } single)
            clips.Add(new BlendedClip(0, single));
        var blend = element["blend"] ?? "";
        var state = new MachineState(name ?? element["name"] ?? "")
        {
            Speed = element.Get("speed", 1f),
            SpeedHash = element["speedBy"] is { } factor ? StateNames.Hash(factor) : null,
            BlendParameter = blend,
            BlendHash = StateNames.Hash(blend),
            Clips = clips,
        };
        foreach (var child in element.Children.Where(child => child.Name is not ("Clip" or "To")))
        {
            if (child.Create<StateBehaviour>() is { } behaviour)
                state.Behaviours.Add(behaviour);
        }

        return state;
    }
}

public sealed record BlendedClip(float At, Clip Clip);
