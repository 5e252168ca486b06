/*
 * Shows Amount minus the part still in flight, so the number climbs as icons land.
 * StartFlyInAnimation reserves an amount and EndFlyInAnimation releases it; both end in
 * UpdateAmountOfCurrency, which also refreshes the gain label. Glow is independent of this:
 * ApplyGlow raises a level that EngineUpdate lets decay.
 */
namespace Gloamcraft.Client;

/// <summary>A currency counter in the header. Amounts that are still flying to it are added when the icons arrive.</summary>
public class CurrencyGroup : NGroup, FlyingCurrencyTarget
{
    private const string DingTemplate = "UIPrefabs/Common/DingLabel";
    private const float DingStay = 2;
    private const float DingFade = 0.4f;
    private const float DingOverlap = 3;
    private const float LayoutDelay = 0.2f;

    [Authored(Required = true)] public NComponent FlyInHere;
    [Authored] private NLabel? amountLabel;
    [Authored] private float currencySpriteAnimationScale = 0.5f;
    [Authored] private Color glowColor = Color.White;
    [Authored] private float glowDuration = 0.2f;
    [Authored] private bool formatAmount = true;

    private Color initialColor;
    private float glow;

    /// <summary>The label with the gain, for example "+5", below the number.</summary>
    private NComponent? ding;

    private int dingAmount;

    /// <summary>Includes the amount that is still flying to the counter.</summary>
    public int Amount
    {
        get;
        set
        {
            field = value;
            UpdateAmountOfCurrency();
        }
    }

    public int IncomingAmount { get; private set; }

    public static bool ChestOpening => PopupManager.Instance.TopPopupAddon is OrbOpeningPopup;

    public Vector3 FlyInTarget => FlyInHere.PivotPosition(0.5f, 0.5f);

    public void StartFlyInAnimation(int newAmount) => AddReservation(newAmount);

    public virtual void EndFlyInAnimation(int amount) => RemoveReservation(amount);

    /// <summary>
    /// Keeps the stronger value, so a weak glow cannot dim a brighter one that is still fading.
    /// </summary>
    public void ApplyGlow(float glow) => this.glow = Math.Max(this.glow, glow);

    public void OnFinishedAnimation() => InvokeAfterSeconds(LayoutDelay, ForceResize);

    public void AddReservation(int amount)
    {
        // The limit of 0 matters when more is released than was reserved: 5 after a reservation of
        // 3 would otherwise show 2 more than Amount.
        IncomingAmount = Math.Max(0, IncomingAmount + amount);
        UpdateAmountOfCurrency();
    }

    public void RemoveReservation(int amount) => AddReservation(-amount);

    /// <summary>Shows a gain. If the previous one is still visible, the two are added.</summary>
    public void Ding(int amount)
    {
        dingAmount += amount;
        ding = ding.OrNull() ?? GuiUtil.InstantiateNComponent(this, DingTemplate)!;
        ding.Width = amountLabel!.Width;
        ding.MoveTo(amountLabel.X, Height - DingOverlap);
        UpdateAmountOfCurrency();
        FadeOutDing(DingStay);
    }

    public void FadeOutDing(float delay)
    {
        if (ding.OrNull() is not { } label)
            return;
        // The callback of a fade in progress must be skipped, because it would reset the sum and
        // destroy the label that is about to be shown again.
        label.StopAllAnimations(skipCallback: true);
        label.Alpha = 1;
        label.AddAnimation01(part => label.Alpha = 1 - part, DingFade, delay, callback: () =>
        {
            dingAmount = 0;
            ding = null;
            Destroy(label.SceneObject);
        });
    }

    public virtual void UpdateAmountOfCurrency()
    {
        // With an Amount of 100 and 30 in flight the text shows 70.
        amountLabel?.Label!.Text = Format(Amount - IncomingAmount);
        if (!ding.Alive())
            return;
        // The gain stays hidden until part of it has landed. For a gain of 50 with 50 in flight
        // nothing is visible; once 20 have arrived it reads +20.
        ding.Visible = dingAmount > IncomingAmount;
        ding.Label!.Text = "+" + Format(dingAmount - IncomingAmount);
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        // Must be read before the first glow, since EngineUpdate blends from this colour and
        // returns to it.
        initialColor = amountLabel?.Label!.Color ?? Color.White;
    }

    protected override void EngineUpdate()
    {
        if (glow == 0)
            return;
        // Stopping at exactly 0 gives one last pass with normal size and colour, after which the
        // check above ends the work.
        glow = Math.Max(0, glow - Clock.FrameTime / glowDuration);
        FlyInHere.ScaleFromCenter(1 + glow * currencySpriteAnimationScale);
        amountLabel?.Label!.Color = Color.Lerp(initialColor, glowColor, glow);
    }

    private string Format(int number) =>
        formatAmount ? number.ToAmountString() : number.ToStringLookup();
}
