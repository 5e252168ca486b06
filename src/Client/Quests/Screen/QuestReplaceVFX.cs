namespace Gloamcraft.Client;

/// <summary>A quest's picture cracks and bursts, and another one appears. The clips say how far that has got.</summary>
public sealed class QuestReplaceVFX : SceneBehaviourProxy, ICheckedContent
{
    private const string ExplodeTrigger = "Explode", ShowNewTrigger = "ShowNew", ResetTrigger = "Reset";

    private static readonly int Crack = ShaderProperty.Id("_Crack"), Burst = ShaderProperty.Id("_Burst");
    private static readonly int Flash = ShaderProperty.Id("_Flash");

    [Authored(Required = true)] private Renderer fragmentedTexture, questTexture;
    [Authored(Required = true)] private StateMachine animator;

    /// <summary>From 0 to 1, moved by the clips.</summary>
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

    /// <summary>Out of sight the machine stands still, and only the last wish may wait for it.</summary>
    private void Play(string trigger)
    {
        (QuestExploded, ExplosionFadedAway, NewQuestShown) = (false, false, false);
        foreach (var earlier in (ReadOnlySpan<string>)[ExplodeTrigger, ShowNewTrigger, ResetTrigger])
            animator.ResetTrigger(earlier);
        animator.SetTrigger(trigger);
    }
}
