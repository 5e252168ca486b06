namespace Gloamcraft.Client;

/// <summary>
/// The effect for replacing a quest: its picture cracks and bursts, and another one appears. Animation clips set the
/// progress.
/// </summary>
public sealed class QuestReplaceVFX : SceneBehaviourProxy, ICheckedContent
{
    private const string ExplodeTrigger = "Explode", ShowNewTrigger = "ShowNew", ResetTrigger = "Reset";

    private static readonly int Crack = ShaderProperty.Id("_Crack"), Burst = ShaderProperty.Id("_Burst");
    private static readonly int Flash = ShaderProperty.Id("_Flash");

    [Authored(Required = true)] private Renderer fragmentedTexture, questTexture;
    [Authored(Required = true)] private StateMachine animator;

    /// <summary>From 0 to 1, set by animation clips.</summary>
    [Authored] private float crack, burst, flash;

    public bool QuestExploded { get; private set; }
    public bool ExplosionFadedAway { get; private set; }
    public bool NewQuestShown { get; private set; }

    public void SetNewQuestTexture(Texture? texture) => questTexture.Material!.MainTexture = texture;

    public void SetCurrentQuestTexture(Texture? texture) => fragmentedTexture.Material!.MainTexture = texture;

    public void PlayExplodeAnimation()
    {
        Play(ExplodeTrigger);
        AudioSystem.PostEvent("UI_QUEST_CRACK");
    }

    public void PlayShowNewAnimation()
    {
        Play(ShowNewTrigger);
        AudioSystem.PostEvent("UI_QUEST_NEW_QUEST_APPEAR");
    }

    public void Reset() => Play(ResetTrigger);

    public void OnQuestExploded()
    {
        AudioSystem.PostEvent("UI_QUEST_EXPLODE");
        QuestExploded = true;
    }

    public void OnExplosionFadedAway() => ExplosionFadedAway = true;

    public void OnNewQuestShown() => NewQuestShown = true;

    public void Check(Action<string> report)
    {
        animator.ExpectParameters(report, ExplodeTrigger, ShowNewTrigger, ResetTrigger);
        this.ExpectClipEvents(report, nameof(OnQuestExploded), nameof(OnExplosionFadedAway), nameof(OnNewQuestShown));
    }

    protected override void EngineFieldsAnimated()
    {
        fragmentedTexture.Material!.SetFloat(Crack, crack);
        fragmentedTexture.Material.SetFloat(Burst, burst);
        questTexture.Material!.SetFloat(Flash, flash);
    }

    /// <summary>
    /// While the effect is invisible, its state machine does not run. Earlier triggers are reset, so that only the last one
    /// is pending.
    /// </summary>
    private void Play(string trigger)
    {
        QuestExploded = false;
        ExplosionFadedAway = false;
        NewQuestShown = false;
        foreach (var earlier in (ReadOnlySpan<string>)[ExplodeTrigger, ShowNewTrigger, ResetTrigger])
            animator.ResetTrigger(earlier);
        animator.SetTrigger(trigger);
    }
}
