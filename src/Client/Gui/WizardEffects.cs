using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// Effects that screens play on their components, for example a growing number, a copy that flies away, or a flash.
/// </summary>
public static class WizardEffects
{
    private const string ScreenFlashPath = "UIPrefabs/ScreenFlash";

    /// <summary>Shows a gain next to an amount. Meanwhile the amount has a different colour.</summary>
    public static void Ding(NLabel amountLabel, NLabel dingLabel, int amount, NComponent? sprite = null)
    {
        var settings = ClientSettingsProvider.GeneralSettings!;
        dingLabel.Label!.Text = "+" + amount.ToAmountString();
        dingLabel.AddAnimation(
            value =>
            {
                dingLabel.Alpha = value;
                SetColor(amountLabel, NAnimator.Blend(Color.White, settings.AmountDingColor, value));
            },
            settings.DingLabelAnimationCurve!, () => SetColor(amountLabel, Color.White));
        if (sprite.Alive())
            sprite.AddAnimation(scale => sprite.ScaleFromCenter(scale), settings.DingSpriteScaleCurve!);
    }

    /// <summary>Creates a copy at the position of the source, above all other components.</summary>
    public static NComponent MakeCopy(NComponent source)
    {
        var layer = TopLayersManager.Instance.GetLayerHolder(PanelDepthsZl.Instance!.FlyingCurrencyLayer);
        var copy = GuiUtil.InstantiateNComponent(layer, source)!;
        copy.Transform.LocalScale = source.Transform.LocalScale;
        copy.MoveToWorldPosition(source.Transform.Position);
        return copy;
    }

    public static NComponent MakeCopyAndFadeOut(
        NComponent source, float duration, float offsetX, float offsetY, float initialOffsetX = 0f, float initialOffsetY = 0f,
        float startScale = 1f, float endScale = 1f, bool changeAlpha = true) =>
        FadeOutAndDestroy(
            MakeCopy(source), duration, offsetX, offsetY, initialOffsetX, initialOffsetY, startScale, endScale, changeAlpha);

    /// <summary>The offsets are relative to the current position of the component.</summary>
    public static NComponent FadeOutAndDestroy(
        NComponent component, float duration, float offsetX, float offsetY, float initialOffsetX = 0f, float initialOffsetY = 0f,
        float startScale = 1f, float endScale = 1f, bool changeAlpha = true, Action? onComplete = null)
    {
        var start = component.Position + new Vector2(initialOffsetX, initialOffsetY);
        var end = component.Position + new Vector2(offsetX, offsetY);
        var moves = start != end;
        var scales = !Scalar.Approximately(startScale, endScale);
        component.MoveTo(start);
        component.AddAnimation01(
            t =>
            {
                if (scales)
                    component.ScaleFromCenter(Scalar.Lerp(startScale, endScale, t));
                if (moves)
                    component.MoveTo(Vector2.Lerp(start, end, t));
                if (changeAlpha)
                    component.Alpha = EasingFunctions.EaseOutCubic(1f - t);
            },
            EasingFunctions.EaseOutCubic, duration, callback: () =>
            {
                component.SceneObject.Destroy();
                onComplete?.Invoke();
            });
        return component;
    }

    public static void FlashScreen(
        float fadeIn, float fadeOut, float hold, Action? onComplete = null, float distanceTowardsCamera = 0f)
    {
        var layer = TopLayersManager.Instance.GetLayerHolder(UIPanel.MaxDepth);
        if (GuiUtil.InstantiateNComponent(layer, ScreenFlashPath) is not { } flash)
        {
            onComplete?.Invoke();
            return;
        }

        // This layer does not lay out its children, so the size is set here.
        flash.Width = layer.Width;
        flash.Height = layer.Height;
        flash.Z = -distanceTowardsCamera;
        flash.GetComponent<ScreenFlash>()!.FlashScreen(fadeIn, fadeOut, hold, onComplete);
    }

    private static void SetColor(NLabel label, Color color)
    {
        if (label.OrNull()?.Label is { } widget)
            widget.Color = color.GetWithAlpha(widget.Color.a);
    }
}
