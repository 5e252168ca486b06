namespace Gloamcraft.Client;

/// <summary>A card that is drawn from the deck. It either flies to a slot in the hand or burns.</summary>
public class NextCardRenderer : CardInHandRenderer
{
    private const float StartScale = 0.5f;

    [Authored(Required = true)] private NComponent fireBurns;

    /// <summary>The height of the remains of a burnt card.</summary>
    [Authored] private Dimension minBurnoutHeight;

    private Dimension originalHeight;

    /// <summary>The slot whose card moves together with this one.</summary>
    private CardInHandRenderer? targetCard;

    public bool Wasted { get; private set; }

    /// <summary>Starts the animation at the current position of this component.</summary>
    public void PullUpCardAnimation(bool waste, CardInHandRenderer? target)
    {
        Reset(waste);
        targetCard = target;
        Visible = target == null;
        Alpha = 0f;
        target?.IsBeingDealt = true;
        FadeAnimator.FadeIn(this, QuickFade);
        var settings = BattleBinding.Settings;
        var start = Position;
        AddAnimation(Rise, settings.PullUpCardCurve!, waste ? BurnCardAnimation : () => AddToHand(targetCard));
        Rise(0f);
        // The card in the hand is already visible. Without this, two cards that are drawn together would cover each other for one
        // frame.
        UpdateSprite();
        AudioSystem.PostEvent("UI_INGAME_CARD_DECK_POP");

        void Rise(float t)
        {
            Transform.LocalScale = Vector3.One;
            MoveTo(start.x, start.y - Dimension.ScaledPixelsToReal(settings.PullUpCardOffset) * t);
            ScaleFromCenter(Scalar.LerpUnclamped(StartScale, 1f, t));
        }
    }

    public void BurnCardAnimation()
    {
        Reset(true);
        Visible = true;
        Alpha = 1f;
        fireBurns.Visible = true;
        var curve = BattleBinding.Settings.BurnCardAnimationCurve!;
        AddAnimation(t => Height = Scalar.Lerp(originalHeight, minBurnoutHeight, t), curve);
        // The fade is started here with a delay, because starting it in the middle of the animation would allocate memory
        // there.
        FadeAnimator.FadeOut(this, QuickFade, delay: curve.EndTime());
        AudioSystem.PostEvent("UI_INGAME_CARD_BURNED");
    }

    public void AddToHand(NComponent? target)
    {
        if (target == null)
            return;
        Wasted = false;
        fireBurns.Visible = false;
        var start = Transform.Position;
        AddAnimation(
            t => MoveToWorldPosition(start + (target.Transform.Position - start) * t),
            BattleBinding.Settings.AddCardAnimationCurve!, LetGo);
        AudioSystem.PostEvent("UI_INGAME_CARD_RECEIVED");
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        originalHeight = Height;
    }

    /// <summary>The player can use a card before it has reached its slot. Touching it ends the animation.</summary>
    protected override void UpdateSprite()
    {
        if (targetCard == null)
            return;
        if (targetCard.Selected || targetCard.IsScheduled || targetCard.Data != Data)
        {
            LetGo();
            return;
        }
        targetCard.CardHolder.Transform.LocalScale = Transform.LocalScale;
        targetCard.CardHolder.MoveToWorldPosition(Transform.Position);
        targetCard.Alpha = Alpha;
    }

    private void LetGo()
    {
        if (targetCard is { IsScheduled: false })
            targetCard.Alpha = 1f;
        targetCard?.IsBeingDealt = false;
        targetCard = null;
    }

    private void Reset(bool waste)
    {
        StopAllAnimations(skipCallback: true);
        FadeAnimator.StopFading(this);
        LetGo();
        Transform.LocalScale = Vector3.One;
        Wasted = waste;
        fireBurns.Visible = false;
        Height = originalHeight;
    }
}
