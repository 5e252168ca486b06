namespace Gloamcraft.BattleView;

/// <summary>A wizard's spoken line, which changes once the player is no beginner any more.</summary>
public sealed class AudioEventCacheVO(string format)
{
    /// <summary>Whether the player's level still gets the first lines. Set by the client, which knows the level.</summary>
    public static Func<bool> IsFirstPhase { get; set; } = static () => false;

    public AudioEventCache<WizardType> Phase1 { get; } = new(format.Replace("{P}", "P1"));

    public AudioEventCache<WizardType> Phase2 { get; } = new(format.Replace("{P}", "P2"));

    public void Post(WizardType wizard, SceneObject? sceneObject = null) =>
        (IsFirstPhase() ? Phase1 : Phase2).Post(wizard, sceneObject);
}
