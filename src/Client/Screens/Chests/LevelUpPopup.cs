using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// Shown when the player has reached a new level. The experience bar empties while the new level appears, and the additional
/// health of the wizard is shown.
/// </summary>
public sealed class LevelUpPopup : Popup
{
    public const string Path = "UIPrefabs/Popups/LevelUp/LevelUpPopup";

    [Authored(Required = true)] private UserInfoRenderer UserInfoRenderer;
    [Authored(Required = true)] private NComponent LevelLabel, LevelProgressLabel;
    [Authored(Required = true)] private NProgressBar XpProgressBar;
    [Authored(Required = true)] private CardStatInfo CastleStatPoints;
    [Authored(Required = true)] private NLocalizedLabel Advice;
    [Authored] private NComponent? tapToContinue;

    /// <summary>The duration in seconds of the bar's animation. The rest of the sequence is based on it.</summary>
    [Authored] private float XpUnFillDuration = 1;

    [Authored] private float AnimationStartDelay = 0.5f, LevelLabelScaleDuration = 1.5f, EnableClosingOfPopup = 3;

    private int level;
    private bool closingEnabled;

    public static LevelUpPopup Show(int level)
    {
        // The experience may arrive when the player already selects the next card, which would be drawn in front.
        CardRendererSelectable.DeselectAll();
        return new MenuScope().Backdrop().HideHeader().Open<LevelUpPopup>(Path, popup => popup.level = level);
    }

    public override void PerformDefaultAction()
    {
        if (closingEnabled)
            Close(forceClose: true);
    }

    protected override void OnStart()
    {
        base.OnStart();
        UserInfoRenderer.Data = UserModel.Instance.UserInfo;
        if (level == Game.Settings.LevelSettings!.MaxEnabledLevel)
            Advice.KeyTemplate = "level_popup_highest";
        // This is the only place that mentions guilds. The menu shows them only after the tutorial.
        if (level == GuildsModel.GuildSettings.LevelToUnlockGuilds)
        {
            Advice.KeyTemplate =
                TutorialsModel.Instance.AreAllTutorialBattlesFinished ? "level_popup_guilds" : "level_popup_guilds_soon";
        }
        DrainExperience();
        SwitchLevel();
        RaiseCastleHealth();
        FadeAnimator.FadeOut(LevelProgressLabel, XpUnFillDuration, 1.5f * XpUnFillDuration + AnimationStartDelay, () =>
        {
            LevelProgressLabel.Label!.Text = UserInfoUtil.XpProgressForLevel(level);
            FadeAnimator.FadeIn(LevelProgressLabel, XpUnFillDuration);
        });
        InvokeAfterSeconds(EnableClosingOfPopup, () =>
        {
            closingEnabled = true;
            FadeAnimator.FadeIn(tapToContinue, 0.3f);
        });
    }

    private static void Post(string moment) => AudioSystem.PostEvent("UI_PLAYER_LEVELUP_SEQUENCE_" + moment);

    private static NFloat CastleHealthAt(int level) => UnitType.Wizard.Settings()!.MaxHealthFor(new LevelInfo(level - 1));

    private void DrainExperience()
    {
        // The table starts at level 0, so the level that was completed has this index.
        var range = Game.Settings.LevelSettings!.GetLevelExperienceRange(level - 2);
        var whole = range.UpperBound - range.LowerBound;
        ShowDrained(0);
        Post("XP_START");
        AddAnimation01(
            ShowDrained, EasingFunctions.EaseInSine, XpUnFillDuration, AnimationStartDelay, callback: () => Post("XP_STOP"));

        void ShowDrained(float part)
        {
            XpProgressBar.Progress = 1 - part;
            var left = (int)((1 - part) * whole);
            LevelProgressLabel.Label!.Text =
                NLocalization.Get("level_popup_victory_points", [left.ToAmountString(), whole.ToAmountString()]);
        }
    }

    private void SwitchLevel()
    {
        LevelLabel.Label!.Text = (level - 1).ToStringLookup();
        FadeAnimator.FadeOut(LevelLabel, XpUnFillDuration / 2, AnimationStartDelay, () =>
        {
            LevelLabel.Label.Text = level.ToStringLookup();
            Post("LEVEL_UP");
            AddAnimation01(Swell, EasingFunctions.EaseInSine, LevelLabelScaleDuration);
        });

        void Swell(float part)
        {
            LevelLabel.Alpha = part;
            LevelLabel.ScaleFromCenter(1 + MathF.Min(part, 1 - part));
        }
    }

    private void RaiseCastleHealth()
    {
        NFloat before = CastleHealthAt(level - 1), after = CastleHealthAt(level);
        var line = LevelUpDiff.Int(LevelUpDiffKey.CastleHealth, before, after);
        CastleStatPoints.SetData(line, readyToUpgrade: true);
        CastleStatPoints.PlayArrowsAnimation();
        CastleStatPoints.MyComponent.Alpha = 0;
        FadeAnimator.FadeIn(CastleStatPoints.MyComponent, XpUnFillDuration / 2);
        Post("CASTLEHP_START");
        AddAnimation01(
            part =>
            {
                line.OldValue = MathNFloat.RoundToInt(before + (after - before) * (NFloat)part).ToAmountString();
                CastleStatPoints.EnableUpgradableElements(readyToUpgrade: true);
            },
            EasingFunctions.EaseInSine, XpUnFillDuration, AnimationStartDelay + XpUnFillDuration,
            callback: () => Post("CASTLEHP_STOP"));
    }
}
