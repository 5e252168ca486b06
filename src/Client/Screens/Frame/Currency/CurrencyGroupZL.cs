/*
 * Assigning Amount only rewrites the balance text, while SetAnimatedAmount also compares the new
 * balance with the old one and shows the difference on the optional label for a few seconds.
 */
namespace Gloamcraft.Client;

/// <summary>
/// A small counter of one currency for use in a screen. It shows an icon, a short number and briefly the last change.
/// </summary>
public class CurrencyGroupZL : NGroup
{
    private const float FadeTime = 0.25f;
    private const float TotalDiffTime = 3;

    [Authored] private CurrencyType currencyType;
    [Authored(Required = true)] private NComponent currencySprite;
    [Authored(Required = true)] private NLabel balanceLabel;
    [Authored] private NLabel? diffLabel;
    [Authored] private bool showZeroAmountAsFree;

    public CurrencyType CurrencyType
    {
        get => currencyType;
        set
        {
            currencyType = value;
            currencySprite.Sprite!.SpriteName = value.GetSpriteName();
        }
    }

    public long Amount
    {
        get;
        set
        {
            field = value;
            balanceLabel.Label!.Text =
                value == 0 && showZeroAmountAsFree ? NLocalization.Get("free") : NumbersUtil.ConvertNumberToKMBString(value);
        }
    }

    public void SetAnimatedAmount(long amount)
    {
        // Has to be calculated before Amount is overwritten, or it would be 0.
        var change = amount - Amount;
        Amount = amount;
        if (change == 0 || diffLabel is not { } label)
            return;
        label.Visible = true;
        label.Label!.Text = (change > 0 ? "+" : "") + NumbersUtil.ConvertNumberToKMBString(change);
        // An earlier fade that is still running would write the same alpha as the new one.
        StopAllAnimations(skipCallback: false);
        // Alpha rises during the first 0.25 seconds, stays at 1 and falls during the last 0.25. It
        // is 0.5 at 0.125 seconds and again at 2.875.
        AddAnimation(
            time => label.Alpha = Scalar.Clamp01(Math.Min(time, TotalDiffTime - time) / FadeTime),
            EasingFunctions.Linear, 0f, TotalDiffTime, TotalDiffTime);
    }

    protected override void OnStart()
    {
        base.OnStart();
        diffLabel?.Alpha = 0;
    }
}
