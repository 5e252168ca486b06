namespace Gloamcraft.Framework;

/// <summary>
/// Effects on the finished picture: a blur at the edges when the camera is high, and distortions by shock waves.
/// </summary>
public sealed partial class EngineBloom
{
    /// <summary>The maximum number of shock waves in the shader.</summary>
    private const int MaxWaves = 3;

    /// <summary>
    /// The effect is gone at three quarters of <see cref="lensHeight"/>, which is one minus the reciprocal of this value.
    /// </summary>
    private const float LensFading = 4;

    private static readonly int LensId = ShaderProperty.Id("_Lens"), WavesId = ShaderProperty.Id("_Waves");

    /// <summary>The height from which on the camera shows the full effect. Near the ground everything is sharp.</summary>
    [Authored] private float lensHeight = 12;

    private readonly Vector4[] waves = new Vector4[MaxWaves];

    private void SetLens(Material material)
    {
        material.SetFloat(LensId, Scalar.Clamp(1 + LensFading * (Transform.Position.y / lensHeight - 1), 0, 1));
        Array.Clear(waves);
        var count = 0;
        var eye = GetComponent<Camera>()!;
        foreach (var system in ParticleSystem.Pushing)
        {
            if (count < MaxWaves && system.Wave() is { Strength: > 0 } wave)
                waves[count++] = ToShaderValue(wave, eye);
        }

        material.SetVectors(WavesId, waves);
    }

    /// <summary>Returns the wave's centre, its radius relative to the height of the screen, and its strength.</summary>
    private static Vector4 ToShaderValue(in ShockWave wave, Camera eye)
    {
        var middle = eye.WorldToViewport(wave.Place);
        var edge = eye.WorldToViewport(wave.Place + eye.Transform.Right * wave.Radius);
        return new Vector4(middle.x, middle.y, (edge.x - middle.x) * eye.Aspect, wave.Strength);
    }
}
