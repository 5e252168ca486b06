using System.Collections;

namespace Gloamcraft.Framework;

/// <summary>
/// Forwards the engine's callbacks to <see cref="NEngineEvents"/> after all other components had theirs. It also runs the
/// routines of code that isn't a component, and receives the messages of device plug-ins.
/// </summary>
[UpdateOrder(UpdateOrderAttribute.Last)]
public class NEngineProxy : GenericSceneSingleton<NEngineProxy>
{
    private static readonly WaitForEndOfFrame EndOfFrame = new();

    private Routine? endOfFrameRoutine;

    /// <summary>Receives a text that consists of a callback id, a "$" and a parameter.</summary>
    public void ExecuteByNativeCode(string callbackIdDollarParameter) =>
        NativeCallbacks.ExecuteByNativeCode(callbackIdDollarParameter);

    protected override void EngineUpdate() => NEngineEvents.TriggerUpdate();

    protected override void EngineLateUpdate() => NEngineEvents.TriggerLateUpdate();

    protected override void EngineFocus(bool focused) => NEngineEvents.TriggerApplicationChangedFocus(focused);

    protected override void EnginePause(bool paused)
    {
        if (paused)
            NEngineEvents.TriggerApplicationEnteredBackground();
        else
            NEngineEvents.TriggerApplicationEnteredForeground();
    }

    protected override void EngineQuit()
    {
        base.EngineQuit();
        NEngineEvents.TriggerApplicationQuit();
    }

    protected override void EngineEnable()
    {
        base.EngineEnable();
        endOfFrameRoutine = StartRoutine(RelayEndOfFrame());
    }

    protected override void EngineDisable()
    {
        base.EngineDisable();
        StopRoutine(endOfFrameRoutine);
    }

    private IEnumerator RelayEndOfFrame()
    {
        while (EngineEnabled)
        {
            yield return EndOfFrame;
            NEngineEvents.TriggerEndOfFrame();
        }
    }
}

public static class NEngineProxyInitializer
{
    [ExecuteOnAppInitialization(150)]
    public static void Initialize() => NEngineProxy.Initialize();
}
