using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>
/// Animates transforms, active flags and component fields by curves, and calls methods at certain times. Paths are relative to
/// the object that plays the clip.
/// <para>
/// Clips can be shared by figures with different proportions. A clip with the attribute "relative" changes transforms relative to
/// their rest pose. A clip with a "base" also contains the curves of that clip, unless it has its own for the same value.
/// </para>
/// </summary>
public sealed class Clip : DataAsset, ICustomContent
{
    private readonly List<ClipEvent> events = [];

    public float Length { get; private set; } = 1;

    public float FrameRate { get; private set; } = 30;

    /// <summary>Whether the clip is repeated, unless the player specifies something else.</summary>
    public bool Loops { get; private set; }

    public IReadOnlyList<ClipEvent> Events => events;

    internal List<ClipCurve> Curves { get; } = [];

    /// <summary>Makes the clip call a method of the playing object's components at a certain time.</summary>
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

/// <summary>A method call at a certain time of a clip. The argument is a text, a number or null.</summary>
public sealed record ClipEvent(float Time, string Method, object? Argument = null);
