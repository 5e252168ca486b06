using System.Collections;

namespace Gloamcraft.Client;

/// <summary>
/// The script of one tutorial. It belongs to a screen and is destroyed with it. An interrupted tutorial stays unfinished and
/// starts again when the screen is next opened.
/// </summary>
public abstract partial class TutorialController : SceneBehaviourProxy
{
    [Authored] protected TutorialType tutorialType;

    public virtual TutorialType TutorialType => tutorialType;
    public virtual bool CanStartTutorial => true;

    /// <summary>The state is shared by all controllers for this type of tutorial.</summary>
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

    /// <summary>For use in the routine of a screen. If the tutorial cannot start, this ends immediately.</summary>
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

    /// <summary>Keeps the hint at its target when the target moves or the window is resized.</summary>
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

    /// <summary>Updates the text of an open hint when the player changes the language.</summary>
    protected static T KeepTranslated<T>(T hint, Func<HintWithDescription.DescriptionData> words)
        where T : HintWithDescription
    {
        hint.SafeSubscribe(NLocalization.Instance, NLocalization.LanguageChanged, () => hint.Data = words());
        return hint;
    }

    /// <param name="guide">Called every frame until the event is raised, to control the animated hand.</param>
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
        // This is also done for a finished tutorial. The scripts of the battles count as finished from the start, and a lost
        // battle needs its script again.
        Model.MarkAsNotInProgress(TutorialType);
    }
}
