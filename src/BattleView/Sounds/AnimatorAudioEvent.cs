namespace Gloamcraft.BattleView;

/// <summary>Clips call its methods to be heard: on the battle object that the animation belongs to.</summary>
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
