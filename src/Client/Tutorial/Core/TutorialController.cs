using System.Collections;

namespace Gloamcraft.Client;

/// <summary>
/// The script of one tutorial. It lives and dies with its screen; one that is cut short stays unfinished, and runs again at the
/// next visit.
/// </summary>
public abstract partial class TutorialController : SceneBehaviourProxy
{
    [Authored] protected TutorialType tutorialType;

    public virtual TutorialType TutorialType => tutorialType;
    public virtual bool CanStartTutorial => true;

    /// <summary>Shared by all controllers of the type.</summary>
    public bool InProgress => Model.IsTutorialInProgress(TutorialType);

    public bool TutorialReady => !InProgress && CanStartTutorial;
    public bool IsTutorialFinished => Model.IsTutorialFinished(TutorialType);

    protected static TutorialsModel Model => TutorialsModel.Instance;

    public void StartTutorial()
    {
        if (!TutorialReady)
            return;
        Model.MarkAsInProgress(TutorialType);
        OnTutorialStarted();
        NotifyServerTutorialStarted();
    }

    public void EndTutorial()
    {
        if (!InProgress)
            return;
        Model.MarkAsNotInProgress(TutorialType);
        UnsubscribeAll();
        OnTutorialEnded();
        AnalyticsZlTracker.TutorialEnded(GetType().Name);
        MarkAsFinished(sendToServer: true);
    }

    public void MarkAsFinished(bool sendToServer) => Model.MarkTutorialFinished(TutorialType, sendToServer);

    /// <summary>For the flow of a screen. A tutorial that cannot start is passed over.</summary>
    public IEnumerator StartTutorialAndWaitComplete()
    {
        if (!TutorialReady)
            yield break;
        StartTutorial();
        yield return WaitTutorialFinished();
    }

    public IEnumerator WaitTutorialFinished()
    {
        while (!IsTutorialFinished)
            yield return null;
    }

    /// <summary>A hint stays at its place although that slides, or the window changes its size.</summary>
    protected static T KeepAnchored<T>(T hint, Func<Vector2> anchor)
        where T : HintRenderer
    {
        hint.StartRoutine(Follow());
        return hint;

        IEnumerator Follow()
        {
            while (!hint.IsClosed)
            {
                hint.MoveToPosition(anchor());
                yield return null;
            }
        }
    }

    /// <summary>A hint that stays open speaks the language that the player changes to.</summary>
    protected static T KeepTranslated<T>(T hint, Func<HintWithDescription.DescriptionData> words)
        where T : HintWithDescription
    {
        hint.SafeSubscribe(NLocalization.Instance, NLocalization.LanguageChanged, () => hint.Data = words());
        return hint;
    }

    /// <param name="guide">Steers the hand once a frame, until the event has come.</param>
    protected IEnumerator WaitForEvent(IEventDispatcher target, EventType eventType, Action? guide = null)
    {
        var hasCome = false;
        Action listener = () => hasCome = true;
        SafeSubscribe(target, eventType, listener);
        while (!hasCome)
        {
            guide?.Invoke();
            yield return null;
        }

        target.Unsubscribe(eventType, listener);
    }

    protected IEnumerator WaitForClick(NComponent target) => WaitForEvent(target, MouseEvents.OnClick);

    protected virtual void OnTutorialStarted()
    {
    }

    protected virtual void OnTutorialEnded()
    {
    }

    protected virtual void NotifyServerTutorialStarted() =>
        TutorialsModel.SendTutorialEvent(Protocol.TutorialType.TutorialStep, (int)TutorialType);

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        // Also when it is finished: the scripts of the battles are, from the start, and a lost battle needs its script again.
        Model.MarkAsNotInProgress(TutorialType);
    }
}
