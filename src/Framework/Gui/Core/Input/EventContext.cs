namespace Gloamcraft.Framework;

/// <summary>One gesture of the pointer, from the press to the release.</summary>
public struct EventContext
{
    public enum DragType
    {
        NoDrag = 0,
        StandardDrag = 1,
        SwipeHorizontal = 2,
        SwipeVertical = 3,
        SwipeHorizontalFromScreenEdge = 4,
    }

    private readonly List<Vector2> previousDeltas;
    private int currentDeltaPointer;
    private Vector2 currentPosition;

    public EventContext(Vector2 position, NComponent? initialNComponent, DragType dragType, List<Vector2> stepBuffer)
    {
        previousDeltas = stepBuffer;
        previousDeltas.Clear();
        currentPosition = position;
        InitialNComponent = initialNComponent;
        CurrentDragType = dragType;
        EventStartTime = LastPositionChangeTime = (float)Clock.RealTime;
        Initialized = true;
    }

    /// <summary>The number of steps over which a movement is averaged.</summary>
    public static int MaxSmoothingBufferSize { get; set; } = 4;

    public readonly IReadOnlyList<Vector2> PreviousDeltas => previousDeltas ?? [];

    /// <summary>Whether the gesture is in progress.</summary>
    public bool Initialized { get; private set; }

    /// <summary>In real time, as all times of this type.</summary>
    public float EventStartTime { get; }
    public float LastPositionChangeTime { get; private set; }

    /// <summary>The sum of the smoothed steps.</summary>
    public Vector2 TotalDelta { get; private set; }

    /// <summary>The total distance on each axis, without regard to its direction.</summary>
    public Vector2 TotalDistance { get; private set; }

    /// <summary>The latest step after smoothing.</summary>
    public Vector2 LastDelta { get; private set; }

    /// <summary>The component below the pointer at the press.</summary>
    public NComponent? InitialNComponent { get; }
    public DragType CurrentDragType { get; set; }
    public readonly bool IsInScreenSwipeGesture => CurrentDragType == DragType.SwipeHorizontalFromScreenEdge;

    public Vector2 CurrentPosition
    {
        readonly get => currentPosition;
        set
        {
            if (value.Equals(currentPosition))
                return;
            var step = Smooth(value - currentPosition);
            LastDelta = step;
            TotalDelta += step;
            TotalDistance += new Vector2(MathF.Abs(step.x), MathF.Abs(step.y));
            currentPosition = value;
            LastPositionChangeTime = (float)Clock.RealTime;
        }
    }

    public void Reset() => Initialized = false;

    private Vector2 Smooth(Vector2 step)
    {
        if (previousDeltas.Count < MaxSmoothingBufferSize)
        {
            previousDeltas.Add(step);
        }
        else
        {
            previousDeltas[currentDeltaPointer] = step;
            currentDeltaPointer = (currentDeltaPointer + 1) % MaxSmoothingBufferSize;
        }
        var sum = Vector2.Zero;
        foreach (var delta in previousDeltas)
            sum += delta;
        return sum / previousDeltas.Count;
    }
}
