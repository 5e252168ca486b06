namespace Gloamcraft.Client;

/// <summary>A wizard's spoken line, which changes once the player is no beginner any more.</summary>
public sealed class AudioEventCacheVO(string format)
{
    public AudioEventCache<WizardType> Phase1 { get; } = new(format.Replace("{P}", "P1"));

    public AudioEventCache<WizardType> Phase2 { get; } = new(format.Replace("{P}", "P2"));

    public void Post(WizardType wizard, SceneObject? sceneObject = null) =>
        (AudioEventsCache.IsFirstVoiceOverPhase ? Phase1 : Phase2).Post(wizard, sceneObject);
}
