using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>A state with one clip, or with several clips that are blended by a parameter.</summary>
public sealed class MachineState(string name)
{
    public string Name { get; } = name;

    public int Hash { get; } = StateNames.Hash(name);

    public float Speed { get; private init; } = 1;

    /// <summary>
    /// The hash of a parameter by which the speed is multiplied. It is used when a clip must have a certain duration.
    /// </summary>
    internal int? SpeedHash { get; private init; }

    /// <summary>The parameter that blends the clips. It is empty for a single clip.</summary>
    public string BlendParameter { get; private init; } = "";

    internal int BlendHash { get; private init; }

    /// <summary>Sorted by the value of the blend parameter.</summary>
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
