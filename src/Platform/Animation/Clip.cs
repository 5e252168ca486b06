using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>
/// Curves over time for transforms, active flags and authored fields of a tree, and events at moments. Paths are relative
/// to the object that plays the clip.
/// <para>
/// For clips that figures of all builds share: a "relative" one moves transforms from where they rest, and one with a "base"
/// also has those curves of that other clip for which it has none of its own.
/// </para>
/// </summary>
public sealed class Clip : DataAsset, ICustomContent
{
    private readonly List<ClipEvent> events = [];

    public float Length { get; private set; } = 1;

    public float FrameRate { get; private set; } = 30;

    /// <summary>Round and round unless the player says otherwise.</summary>
    public bool Loops { get; private set; }

    public IReadOnlyList<ClipEvent> Events => events;

    internal List<ClipCurve> Curves { get; } = [];

    /// <summary>A method of the playing object's components is called when the clip passes the moment.</summary>
    public void AddEvent(ClipEvent clipEvent)
    {
        var index = events.FindIndex(other => other.Time > clipEvent.Time);
        events.Insert(index < 0 ? events.Count : index, clipEvent);
    }

    void ICustomContent.ReadContent(ContentElement element)
    {
        Length = MathF.Max(element.Get("length", 1f), 0.001f);
        FrameRate = MathF.Max(element.Get("frameRate", 30f), 1);
        Loops = element.Get("loop", false);
        foreach (var child in element.Children)
        {
            if (child.Name == "Curve")
                Curves.AddRange(ClipCurve.Read(child, element.Get("relative", false)));
            else if (child.Name == "Event")
                AddEvent(ReadEvent(child));
            else
                child.Report($"A clip has no '{child.Name}'.");
        }

        if (element.Get<Clip>("base") is { } basis)
            Curves.AddRange([.. basis.Curves.ExceptBy(Curves.Select(own => own.Aim), curve => curve.Aim)]);
    }

    private static ClipEvent ReadEvent(ContentElement element)
    {
        var method = element["call"];
        if (method == null)
            element.Report("An event needs the method to call.");
        object? argument = element["text"];
        if (element["number"] != null)
            argument = element.Get<float>("number");
        return new ClipEvent(element.Get<float>("time"), method ?? "", argument);
    }
}

/// <summary>A call at a moment of a clip: with a text, a number, or without an argument.</summary>
public sealed record ClipEvent(float Time, string Method, object? Argument = null);
