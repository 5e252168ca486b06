namespace Gloamcraft.BattleView;

/// <summary>
/// Lets animation clips play sounds. The sounds are attached to the battle object to which the animation belongs.
/// </summary>
public sealed class AnimatorAudioEvent : SceneBehaviourProxy
{
    [Authored] private SceneObject? targetSceneObject;

    public SceneObject TargetSceneObject =>
        targetSceneObject.OrNull() ?? (targetSceneObject = GetComponentInParents<BattleObjectView>()?.SceneObject ?? SceneObject);

    public void PostAudioEvent(string eventName)
    {
        if (!ShownBattle.Current.IsPaused)
            AudioSystem.PostEvent(eventName, TargetSceneObject);
    }

    public void PostAudioEventOnThisSceneObject(string eventName) => PostAudioEvent(eventName);

    public void PostAudioEventWithoutSceneObject(string eventName) => AudioSystem.PostEvent(eventName);
}
