namespace Gloamcraft.Framework;

/// <summary>What the finished picture is seen through: a lens from high above, and air that heavy blows push aside.</summary>
public sealed partial class EngineBloom
{
    /// <summary>As many as the shader has room for.</summary>
    private const int MostWaves = 3;

    /// <summary>The lens is gone at three quarters of its height.</summary>
    private const float LensFading = 4;

    private static readonly int LensId = ShaderProperty.Id("_Lens"), WavesId = ShaderProperty.Id("_Waves");

    /// <summary>From this height the camera sees the field as under a lens; from near the ground everything is sharp.</summary>
    [Authored] private float lensHeight = 12;

    private readonly Vector4[] waves = new Vector4[MostWaves];

    private void SetLens(Material material)
    {
        material.SetFloat(LensId, Scalar.Clamp(1 + LensFading * (Transform.Position.y / lensHeight - 1), 0, 1));
        Array.Clear(waves);
        var count = 0;
        var eye = GetComponent<Camera>()!;
        foreach (var system in ParticleSystem.Pushing)
        {
            if (count < MostWaves && system.Wave() is { Strength: > 0 } wave)
                waves[count++] = Seen(wave, eye);
        }

        material.SetVectors(WavesId, waves);
    }

    /// <summary>Its middle, its radius in heights of the screen, and its strength.</summary>
    private static Vector4 Seen(in ShockWave wave, Camera eye)
    {
        var middle = eye.WorldToViewport(wave.Place);
        var edge = eye.WorldToViewport(wave.Place + eye.Transform.Right * wave.Radius);
        return new Vector4(middle.x, middle.y, (edge.x - middle.x) * eye.Aspect, wave.Strength);
    }
}
