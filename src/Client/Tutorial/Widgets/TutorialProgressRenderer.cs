namespace Gloamcraft.Client;

/// <summary>One of the tutorial battles in the progress bar of the main screen: won, next, or still to come.</summary>
public sealed class TutorialProgressRenderer : NRenderer
{
    private const string FrameNormal = "ui_ftue_home_checkMark_notChecked", FrameCurrent = "ui_ftue_home_checkMark_active",
        FrameComplete = "ui_ftue_home_battleFinished_iconCheck";

    private const float ReachedScale = 1.35f;

    [Authored(Required = true)] private NComponent frameSprite, vfxHolder;
    [Authored(Required = true)] private NLabel levelLabel;

    public bool IsCurrent => Index == TutorialsModel.Instance.CurrentTutorialBattleId;
    public bool IsFinished =>
        Index < TutorialsModel.Instance.CurrentTutorialBattleId || TutorialsModel.Instance.AreAllTutorialBattlesFinished;

    protected override void DataChanged()
    {
        base.DataChanged();
        frameSprite.Sprite!.SpriteName = IsFinished ? FrameComplete : IsCurrent ? FrameCurrent : FrameNormal;
        frameSprite.ScaleFromCenter(IsFinished || IsCurrent ? ReachedScale : 1);
        levelLabel.Label!.Text = (Index + 1).ToStringLookup();
        levelLabel.Visible = !IsFinished;
        vfxHolder.Visible = IsCurrent;
    }
}
