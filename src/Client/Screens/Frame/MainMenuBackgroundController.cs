namespace Gloamcraft.Client;

/// <summary>Makes the background of the menu larger than the screen, and moves it slightly when the device is tilted.</summary>
public sealed class MainMenuBackgroundController : PseudoSingleton<MainMenuBackgroundController>
{
    private const float CrossFadeSeconds = 0.15f;

    [Authored(Required = true)] private NComponent primaryTexture;

    /// <summary>Shows the previous background while it fades out.</summary>
    [Authored(Required = true)] private NComponent secondaryTexture;

    [Authored] private Vector2 sizeMultiplier = new(1.5f, 1.5f);

    /// <summary>The share of the available distance by which a full tilt moves the background.</summary>
    [Authored] private float sensorStrength = 0.4f;

    private Vector2 mainOffset;
    private NAnimation? crossFade;

    /// <param name="offset">From -1 to 1 on each axis. At 1 the left or upper edge of the background is visible.</param>
    public void SetMainTextureOffset(Vector2 offset) => SetTextureOffset(mainOffset = offset, primaryTexture);

    /// <param name="useParallax">If true, the new background starts at its upper left corner and not at its centre.</param>
    public void AnimateTextureChange(Texture painting, bool useParallax)
    {
        var last = primaryTexture.Texture!.mainTexture;
        if (painting == last)
            return;
        crossFade?.Stop(skipCallback: true);
        SetTextureOffset(mainOffset, secondaryTexture);
        secondaryTexture.Texture!.mainTexture = last;
        primaryTexture.Texture.mainTexture = painting;
        SetMainTextureOffset(WithTilt(useParallax ? Vector2.One : Vector2.Zero));
        Blend(last == null ? 1 : 0);
        if (last != null)
            crossFade = AddAnimation01(Blend, EasingFunctions.EaseOutQuadratic, CrossFadeSeconds, callback: () => Blend(1));
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        SetMainTextureOffset(Vector2.Zero);
        Blend(1);
    }

    /// <summary>The offsets are relative to the parent, so they remain valid when the window is resized.</summary>
    private static void Overhang(ref NLayoutSize near, ref NLayoutSize far, float size, float offset)
    {
        var shift = (offset + 1) / 2;
        near.SetRelative((1 - size) * (1 - shift));
        far.SetRelative((1 - size) * shift);
    }

    private void Blend(float part)
    {
        primaryTexture.Alpha = part;
        secondaryTexture.Alpha = 1 - part;
    }

    private void SetTextureOffset(Vector2 offset, NComponent texture)
    {
        var place = texture.LayoutSettings!;
        var final = WithTilt(offset);
        Overhang(ref place.LeftOffset, ref place.RightOffset, sizeMultiplier.x, final.x);
        Overhang(ref place.TopOffset, ref place.BottomOffset, sizeMultiplier.y, final.y);
        texture.Parent!.ForceResize();
    }

    private Vector2 WithTilt(Vector2 offset)
    {
        var tilt = AccelerometerSensor.Instance.Dumpen2DValue;
        return new Vector2(Mix(offset.x, -tilt.x), Mix(offset.y, tilt.y));

        float Mix(float wanted, float tilted) =>
            float.Lerp(Scalar.Clamp(wanted, -1f, 1f), Scalar.Clamp(tilted, -1f, 1f), sensorStrength);
    }
}
