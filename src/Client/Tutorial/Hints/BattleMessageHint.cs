namespace Gloamcraft.Client;

/// <summary>A message of the tutor during a battle.</summary>
public sealed class BattleMessageHint : HintRendererWithCustomAnchorPoint
{
    [Authored] private float fadeOutDuration = 0.5f;

    protected override void DataChanged()
    {
        base.DataChanged();
        AudioSystem.PostEvent("TUTORIAL_INGAME_PROMPT_APPEARS");
    }

    protected override void FireSoundOnClose() => AudioSystem.PostEvent("TUTORIAL_INGAME_PROMPT_DISAPPEARS");

    protected override void OnClose() => FadeAnimator.FadeOut(this, fadeOutDuration, callback: base.OnClose);
}
