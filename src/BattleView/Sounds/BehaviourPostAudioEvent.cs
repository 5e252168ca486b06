namespace Gloamcraft.BattleView;

/// <summary>Plays one sound event when its state begins and another when it ends, optionally some frames later.</summary>
public class BehaviourPostAudioEvent : StateBehaviourBase
{
    public string EnterEventName = "";
    public string ExitEventName = "";

    /// <summary>If true, the sound is attached to the animated battle object. Otherwise it has no position.</summary>
    public bool PostOnThisSceneObject = true;

    public int EnterEventOffsetFrames;
    public int ExitEventOffsetFrames;

    private bool previousState;
    private SceneObject? targetSceneObject;

    public SceneObject? TargetSceneObject
    {
        get
        {
            if (targetSceneObject.Alive() || !PostOnThisSceneObject || !animator.Alive())
                return targetSceneObject;
            return targetSceneObject = animator.GetComponent<SpellView>().Alive()
                ? animator.SceneObject
                : animator.GetComponentInParents<BattleObjectView>()?.SceneObject;
        }
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (isInState == previousState)
            return;
        previousState = isInState;
        if (isInState)
            PostEnterEvent();
        else
            PostExitEvent();
    }

    protected virtual void PostEnterEvent() => Post(EnterEventName, EnterEventOffsetFrames);

    protected virtual void PostExitEvent() => Post(ExitEventName, ExitEventOffsetFrames);

    private void Post(string eventName, int offsetFrames)
    {
        if (offsetFrames == 0)
            AudioSystem.PostEvent(eventName, TargetSceneObject);
        else
            MainThreadInvoker.InvokeAfterFrames(offsetFrames, () => AudioSystem.PostEvent(eventName, TargetSceneObject));
    }
}
