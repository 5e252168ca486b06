using System.Collections;

namespace Gloamcraft.Framework;

/// <summary>Simulates clicks, drags and keys. Real events are ignored during a simulation.</summary>
public partial class InputEventManager
{
    private const float ClickDuration = 0.2f;
    private const float TimeAfterGesture = 0.3f;
    private const float TimeBeforeDrag = 0.01f;
    private const float KeyDuration = 0.1f;

    private int simulationCounter;

    public bool SimulationInProgress => simulationCounter > 0;

    /// <summary>The position of the simulated pointer.</summary>
    public Vector3 CurrentPosition { get; private set; }

    /// <param name="position">In fractions of the screen.</param>
    public void SimulateClick(Vector2 position)
    {
        if (!SimulationInProgress)
            StartRoutine(Click(position));
    }

    /// <param name="start">In fractions of the screen, like <paramref name="end"/>.</param>
    public void SimulateDrag(Vector2 start, Vector2 end, float duration)
    {
        if (!SimulationInProgress)
            StartRoutine(Drag(start, end, duration));
    }

    /// <summary>Returns a routine that the caller must run.</summary>
    public IEnumerator SimulateKeyType(KeyCode key)
    {
        HandleInputEvents(new NEvent { type = GuiEventType.KeyDown, keyCode = key });
        yield return new WaitForSeconds(KeyDuration);
        HandleInputEvents(new NEvent { type = GuiEventType.KeyUp, keyCode = key });
        yield return new WaitForSeconds(KeyDuration);
    }

    private static Vector2 ToPixels(Vector2 fractions) => new(fractions.x * Screen.Width, fractions.y * Screen.Height);

    private IEnumerator Click(Vector2 position)
    {
        if (SimulationInProgress)
            yield break;
        simulationCounter++;
        try
        {
            position = ToPixels(position);
            Simulate(GuiEventType.MouseDown, position);
            yield return new WaitForSeconds(ClickDuration);
            Simulate(GuiEventType.MouseUp, position);
            yield return new WaitForSeconds(TimeAfterGesture);
        }
        finally
        {
            simulationCounter--;
        }
    }

    private IEnumerator Drag(Vector2 start, Vector2 end, float duration)
    {
        if (SimulationInProgress)
            yield break;
        simulationCounter++;
        try
        {
            start = ToPixels(start);
            end = ToPixels(end);
            Simulate(GuiEventType.MouseDown, start);
            yield return new WaitForSeconds(TimeBeforeDrag);
            var began = Clock.GameTime;
            while (Clock.GameTime - began is var elapsed && elapsed <= duration && duration > 0f)
            {
                Simulate(GuiEventType.MouseDrag, start + (end - start) * EasingFunctions.EaseOutSine(elapsed / duration));
                yield return new WaitForEndOfFrame();
            }
            Simulate(GuiEventType.MouseUp, end);
            yield return new WaitForSeconds(TimeAfterGesture);
        }
        finally
        {
            simulationCounter--;
        }
    }

    private void Simulate(GuiEventType type, Vector2 position)
    {
        CurrentPosition = position;
        HandleInputEvents(new NEvent { type = type, mousePosition = position });
    }
}
