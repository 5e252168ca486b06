namespace Gloamcraft.BattleView;

/// <summary>A voice line of a wizard. It has two versions: one for new players and one for experienced players.</summary>
public sealed class AudioEventCacheVO(string format)
{
    /// <summary>
    /// Returns true while the player's level is low enough for the first voice lines. Set by the client, which knows the
    /// level.
    /// </summary>
    public static Func<bool> IsFirstPhase { get; set; } = static () => false;

    public AudioEventCache<WizardType> Phase1 { get; } = new(format.Replace("{P}", "P1"));

    public AudioEventCache<WizardType> Phase2 { get; } = new(format.Replace("{P}", "P2"));

    public void Post(WizardType wizard, SceneObject? sceneObject = null) =>
        (IsFirstPhase() ? Phase1 : Phase2).Post(wizard, sceneObject);
}
