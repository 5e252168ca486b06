using System.Collections;

namespace Gloamcraft.Framework;

/// <summary>Raises hold events while a press stays on the same component.</summary>
public partial class CameraEventManager
{
    private readonly float holdPeriod = GuiSettings.Instance.HoldPeriod;
    private float holdTimeThreshold = GuiSettings.Instance.HoldTimeThreshold;

    public float HoldTimeThreshold
    {
        get => holdTimeThreshold;
        set => holdTimeThreshold = value;
    }

    private IEnumerator HoldRoutine()
    {
        var idle = new WaitForSeconds(holdTimeThreshold);
        while (true)
        {
            var pressed = currentEventContext.InitialNComponent;
            if (!currentEventContext.Initialized || !pressed.Alive())
            {
                if (idle.Seconds != holdTimeThreshold)
                    idle = new WaitForSeconds(holdTimeThreshold);
                yield return idle;
                continue;
            }
            var rested = (float)Clock.RealTime - currentEventContext.LastPositionChangeTime;
            if (rested <= holdTimeThreshold)
            {
                yield return new WaitForSeconds(holdTimeThreshold - rested);
                continue;
            }
            if (ReferenceEquals(pressed, cachedNewHitDispatchable))
                Send(pressed, MouseEvents.OnHold, new EventArgs(pressed, true, true));
            yield return new WaitForSeconds(holdPeriod);
        }
    }
}
