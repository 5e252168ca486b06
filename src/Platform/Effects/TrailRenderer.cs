namespace Gloamcraft.Platform;

/// <summary>A trail behind a moving object that disappears after a time.</summary>
public sealed class TrailRenderer : EffectRenderer, IAnimated
{
    private const int MaximumPoints = 64;

    /// <summary>The time in seconds for which each part of the trail is visible.</summary>
    [Authored] private float time = 0.4f;
    [Authored] private float startWidth = 0.2f;
    [Authored] private float endWidth;
    [Authored] private Color startColor = Color.White;
    [Authored] private Color endColor = new(1, 1, 1, 0);

    /// <summary>A new segment begins after this distance.</summary>
    [Authored] private float minimumDistance = 0.05f;

    private readonly (Vector3 Place, float Born)[] points = new (Vector3, float)[MaximumPoints];
    private int count;
    private float age;

    public float StartWidth
    {
        get => startWidth;
        set => startWidth = value;
    }

    public float EndWidth
    {
        get => endWidth;
        set => endWidth = value;
    }

    public override Bounds Bounds
    {
        get
        {
            var bounds = new Bounds(points[0].Place, Vector3.Zero);
            for (var i = 1; i < count; i++)
                bounds.Encapsulate(points[i].Place);
            bounds.Size += Vector3.One * MathF.Max(startWidth, endWidth);
            return bounds;
        }
    }

    internal override Mesh? DrawnMesh => count > 1 ? Drawn : null;

    /// <summary>Removes the trail. It must be called when the object jumps to another position.</summary>
    public void Clear() => count = 0;

    protected internal override void EngineEnable()
    {
        base.EngineEnable();
        AnimationPart.Add(this);
    }

    protected internal override void EngineDisable()
    {
        base.EngineDisable();
        AnimationPart.Remove(this);
        Clear();
    }

    void IAnimated.Animate(float seconds)
    {
        age += seconds;
        var gone = 0;
        while (gone < count && age - points[gone].Born > time)
            gone++;
        Drop(gone);
        var here = Transform.Position;
        if (count < 2 || (points[count - 2].Place - here).Length >= minimumDistance)
        {
            if (count == MaximumPoints)
                Drop(1);
            points[count++] = (here, age);
        }

        // The newest point moves with the object.
        points[count - 1] = (here, age);
    }

    private void Drop(int gone)
    {
        if (gone == 0)
            return;
        Array.Copy(points, gone, points, 0, count - gone);
        count -= gone;
    }

    internal override void Face(in Viewpoint eye)
    {
        var quads = Math.Max(count - 1, 0);
        var positions = Drawn.PositionChannel.Resize(quads * 4);
        var colors = Drawn.ColorChannel.Resize(quads * 4);
        for (var i = 0; i < quads; i++)
        {
            Edge(i, eye, out var low, out var high, out var color);
            Edge(i + 1, eye, out var nextLow, out var nextHigh, out var nextColor);
            positions[i * 4] = low;
            positions[i * 4 + 1] = high;
            positions[i * 4 + 2] = nextHigh;
            positions[i * 4 + 3] = nextLow;
            colors[i * 4] = color;
            colors[i * 4 + 1] = color;
            colors[i * 4 + 2] = nextColor;
            colors[i * 4 + 3] = nextColor;
        }

        QuadStrips.Fill(Drawn, quads);
    }

    /// <summary>Calculates both edges of the trail at a point, so that its flat side faces the camera.</summary>
    private void Edge(int index, in Viewpoint eye, out Vector3 low, out Vector3 high, out Color32 color)
    {
        var place = points[index].Place;
        var along = (points[Math.Min(index + 1, count - 1)].Place - points[Math.Max(index - 1, 0)].Place).Normalized;
        var across = Vector3.Cross(along, eye.From(place)).Normalized;
        var old = Math.Clamp((age - points[index].Born) / time, 0, 1);
        var half = (startWidth + (endWidth - startWidth) * old) / 2;
        low = place - across * half;
        high = place + across * half;
        color = Color.Lerp(startColor, endColor, old) * GroupColor;
    }
}
