using System.Collections;

namespace Gloamcraft.Client;

/// <summary>
/// Shows the level and the progress bar of the guild chest. New points are added with an animation, level by level.
/// </summary>
public sealed class GuildChestAnimationController : Addon<NGroup>
{
    private const float FadeSeconds = 0.2f, StepSeconds = 0.5f;

    [Authored(Required = true)] private UISprite progressbar;
    [Authored(Required = true)] private NLabel progressbarLabel;

    /// <summary>The unit of the points on the bar. It is hidden when the bar is full.</summary>
    [Authored(Required = true)] private NComponent unit;
    [Authored(Required = true)] private NLabel progressbarDiffLabel;
    [Authored(Required = true)] private UISprite chestSprite;
    [Authored(Required = true)] private NComponent chestSpriteHolder;
    [Authored(Required = true)] private UILabel chestLevelLabel;

    private bool isDirty = true;

    private static GuildsModel Guilds => GuildsModel.Instance;
    private static GuildChestContributionModel Seen => GuildChestContributionModel.Instance;

    /// <summary>The points at which the animation of the bar stops: at each new level and at the end.</summary>
    internal static IEnumerable<VictoryPoints> Stops(VictoryPoints start, VictoryPoints end)
    {
        for (var level = start.Level + 1; level <= end.Level; level++)
            yield return new VictoryPoints(level, 0);
        if (end.AdditionalVictoryPoints != 0)
            yield return end;
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        SafeSubscribe(Guilds, GuildsModel.GuildChestInfoUpdated, () => isDirty = true);
        SafeSubscribe(Guilds, GuildsModel.GuildMembershipChanged, () =>
        {
            isDirty = true;
            if (!Guilds.IsInGuild)
                Seen.Reset();
        });
        StartRoutine(Watch());
    }

    private IEnumerator Watch()
    {
        while (true)
        {
            if (!isDirty || !MyComponent.GlobalVisible || Guilds.CurrentChest is not { } chest)
            {
                yield return null;
                continue;
            }
            var unseen = Math.Max(0, Seen.RecalculatePointsDiff());
            Seen.MarkAsViewed();
            isDirty = false;
            yield return AnimateAll(
                VictoryPoints.Limited(chest.battleCurrency - unseen), VictoryPoints.Limited(chest.battleCurrency));
        }
    }

    internal IEnumerator AnimateAll(VictoryPoints start, VictoryPoints end)
    {
        ShowProgress(start);
        progressbar.fillAmount = start.BarFill;
        UpdateChestLevel(start.Level);
        if (start == end)
            yield break;
        yield return new WaitForSeconds(1);
        progressbarLabel.Alpha = unit.Alpha = 0;
        foreach (var stop in Stops(start, end))
        {
            yield return AnimateSingleLevelProgress(start, stop);
            start = stop;
        }
        yield return Play(share => progressbarDiffLabel.Alpha = 1 - share, EasingFunctions.Linear, FadeSeconds);
        ShowProgress(end);
        yield return Play(share => progressbarLabel.Alpha = unit.Alpha = share, EasingFunctions.Linear, FadeSeconds);
    }

    private IEnumerator AnimateSingleLevelProgress(VictoryPoints start, VictoryPoints end)
    {
        var isLevelUp = start.Level != end.Level;
        progressbarDiffLabel.Alpha = 1;
        progressbarDiffLabel.Label!.Text = "+" + (end.TotalVictoryPoints - start.TotalVictoryPoints).ToStringLookup();
        AddAnimation01(share => progressbarDiffLabel.ScaleFromCenter(2.5f - share),
            EasingFunctions.EaseOutQuadratic, StepSeconds);
        yield return new WaitForSeconds(0.3f);
        yield return Play(share => progressbar.fillAmount = float.Lerp(start.Progress, isLevelUp ? 1 : end.Progress, share),
            EasingFunctions.EaseOutQuadratic, StepSeconds);
        if (!isLevelUp)
            yield break;
        UpdateChestLevel(end.Level);
        yield return Play(share => chestSpriteHolder.ScaleFromCenter(0.7f + 0.3f * share),
            EasingFunctions.EaseOutElastic, StepSeconds);
        progressbar.fillAmount = end.BarFill;
    }

    private IEnumerator Play(Action<float> show, Func<float, float> easing, float seconds)
    {
        var isOver = false;
        AddAnimation01(show, easing, seconds, callback: () => isOver = true);
        while (!isOver)
            yield return null;
    }

    private void ShowProgress(VictoryPoints points)
    {
        progressbarLabel.Label!.Text = GuildChestView.Progress(points);
        unit.Visible = points.AdditionalVictoryPoints != points.MaxPointsForCurrentLevel;
    }

    private void UpdateChestLevel(int level)
    {
        chestLevelLabel.Text = GuildTexts.Share(level, GuildsModel.GuildSettings.MaxGuildChestLevel);
        chestSprite.SpriteName = GuildChestView.Sprite(level > 0);
    }
}
