namespace Gloamcraft.Client;

/// <summary>Makes the menu's painting larger than the screen, and shifts it a little with the tilt of the device.</summary>
public sealed class MainMenuBackgroundController : PseudoSingleton<MainMenuBackgroundController>
{
    [Authored(Required = true)] private NComponent primaryTexture;
    [Authored] private Vector2 sizeMultiplier = new(1.5f, 1.5f);

    /// <summary>How much of the way to an edge a full tilt moves it.</summary>
    [Authored] private float sensorStrength = 0.4f;

    protected override void EngineStart()
    {
        base.EngineStart();
        var tilt = AccelerometerSensor.Instance.DampenValue;
        // Offsets in shares of the parent keep their meaning when the window changes its size.
        var place = primaryTexture.LayoutSettings!;
        Overhang(ref place.LeftOffset, ref place.RightOffset, sizeMultiplier.x, -tilt.x);
        Overhang(ref place.TopOffset, ref place.BottomOffset, sizeMultiplier.y, tilt.y);
        primaryTexture.Parent!.ForceResize();
    }

    private void Overhang(ref NLayoutSize near, ref NLayoutSize far, float size, float tilt)
    {
        var shift = (Scalar.Clamp(tilt, -1f, 1f) * sensorStrength + 1) / 2;
        near.SetRelative((1 - size) * (1 - shift));
        far.SetRelative((1 - size) * shift);
    }
}
