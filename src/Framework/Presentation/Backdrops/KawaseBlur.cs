/*
 * Copies the source into a smaller target, blurs it back and forth between two temporary targets,
 * and copies the result back. The source is written only by that last step, so an earlier failure
 * leaves it unblurred.
 */
namespace Gloamcraft.Framework;

/// <summary>Blurs a picture in place. It runs six passes on a smaller copy, each with a larger radius.</summary>
public static class KawaseBlur
{
    private static readonly int[] BlurKernel = [0, 1, 1, 2, 2, 3];
    private static Shader? kawaseShader;

    public static Shader? KawaseShader =>
        kawaseShader.OrNull() ?? (kawaseShader = NResources.Load<Shader>("Shaders/PostProcess/KawaseBlur"));

    public static void BlurTexture(RenderTarget source, float downscaleFactor)
    {
        // The size follows the screen, not the source, and is rounded down: 1920 at a factor of
        // 0.25 gives 480.
        var width = (int)(Screen.Width * downscaleFactor);
        var height = (int)(Screen.Height * downscaleFactor);
        var read = ScreenshotUtil.NewRenderTexture(width, height, 0);
        var write = ScreenshotUtil.NewRenderTexture(width, height, 0);
        Material? material = null;
        try
        {
            Graphics.Blit(source, read);
            material = new Material(KawaseShader!);
            foreach (var reach in BlurKernel)
            {
                material.SetVector("_TexelOffset", new Vector4(1f / width, 1f / height, reach, 0));
                Graphics.Blit(read, write, material);
                (read, write) = (write, read);
            }

            // After the last swap, read holds the newest result.
            Graphics.Blit(read, source);
        }
        catch (Exception error)
        {
            NLog.FatalError("Exception during bluring of texture", error);
        }
        finally
        {
            // The material is still null if the first copy failed.
            foreach (var temporary in new EngineObject?[] { material, read, write })
                EngineObject.DestroyNow(temporary);
        }
    }
}
