using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>One statistic of a card with its icon, name and value, and the increase by an upgrade.</summary>
public class CardStatInfo : Addon<NComponent>
{
    private const string SpaceBetweenStats = "  ";
    private const float RoomForArrows = 50f, Margin = 8f;

    /// <summary>If true, the code that shows the row starts the animation of its arrows.</summary>
    [Authored] public bool PlayArrowAnimationManually;
    [Authored(Required = true)] public NComponent StatSprite;
    [Authored] private Color32 upgradeLabelColor;
    [Authored(Required = true)] private NLocalizedLabel statName;
    [Authored(Required = true)] private NComponent statValue;
    [Authored(Required = true)] private NComponent upgradeAnimatedArrowSprite;
    [Authored(Required = true)] private NComponent arrows;
    private LevelUpDiff? data;

    /// <summary>Removes unnecessary zeros, for example "10.40s" becomes "10.4s".</summary>
    public static string Shorten(string value)
    {
        var mark = NLocalization.Numbers.NumberFormat.NumberDecimalSeparator;
        var digits = value.TrimEnd('s');
        return digits.Contains(mark) ? digits.TrimEnd('0').TrimEnd(mark[0]) + value[digits.Length..] : value;
    }

    public void SetData(LevelUpDiff diff, bool readyToUpgrade)
    {
        data = diff;
        statName.KeyTemplate = diff.LocalizationKey;
        EnableUpgradableElements(readyToUpgrade);
    }

    public void EnableUpgradableElements(bool readyToUpgrade)
    {
        if (data == null)
            return;
        // The increase may be rounded to 0.
        var grows = readyToUpgrade && data.DiffValue is not ("" or "+0");
        upgradeAnimatedArrowSprite.Visible = arrows.Visible = grows;
        statValue.LayoutSettings!.RightOffset.SetAbsolute(Dimension.ScaledPixelsToReal(grows ? RoomForArrows : Margin));
        MyComponent.ForceResize();
        statValue.Label!.Text = grows
            ? Shorten(data.OldValue) + SpaceBetweenStats + GuiUtil.ColorLabelText(upgradeLabelColor, Shorten(data.DiffValue))
            : Shorten(data.OldValue);
        StatSprite.Sprite!.SpriteName = data.Key.SpriteName();
        if (PlayArrowAnimationManually)
            return;
        upgradeAnimatedArrowSprite.StopAllAnimations(skipCallback: false);
        if (grows)
            PlayArrowsAnimation();
    }

    public void PlayArrowsAnimation() => UpgradeArrow.Loop(upgradeAnimatedArrowSprite);
}
