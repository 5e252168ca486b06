/*
 * Sends each channel of the interleaved mix through four parallel feedback delays and then two
 * all-pass filters in series, and adds the result, scaled by share, back to that channel.
 */
namespace Gloamcraft.Platform;

/// <summary>
/// Adds the echoes of a room with wooden walls, which are slightly different on both sides. All sounds use the same room.
/// </summary>
internal static class Room
{
    private static readonly int[] EchoFrames = [719, 863, 977, 1049];
    private const int RightOffset = 23;
    private const float Feedback = 0.74f;
    private const float Softness = 0.35f;

    public static void AddTo(float[] mix, float share)
    {
        var wet = new float[mix.Length / 2];
        for (var side = 0; side < 2; side++)
        {
            // Both sides use this buffer, so the left echo must be cleared before the right one
            // accumulates.
            Array.Clear(wet);
            foreach (var echo in EchoFrames)
                AddEcho(mix, wet, side, echo + side * RightOffset);
            Diffuse(wet, 241 + side * 10);
            Diffuse(wet, 83 + side * 4);
            for (var i = 0; i < wet.Length; i++)
                mix[i * 2 + side] += wet[i] * share;
        }
    }

    private static void AddEcho(float[] mix, float[] wet, int side, int length)
    {
        var line = new float[length];
        var soft = 0f;
        for (int i = 0, at = 0; i < wet.Length; i++, at = (at + 1) % length)
        {
            var echo = line[at];
            // This low-pass moves 65% of the way to the echo each frame, so high frequencies die
            // away faster with each round.
            soft += (echo - soft) * (1 - Softness);
            line[at] = mix[i * 2 + side] + soft * Feedback;
            wet[i] += echo / EchoFrames.Length;
        }
    }

    private static void Diffuse(float[] wet, int length)
    {
        var line = new float[length];
        for (int i = 0, at = 0; i < wet.Length; i++, at = (at + 1) % length)
        {
            var delayed = line[at];
            line[at] = wet[i] + delayed * 0.5f;
            // With the same factor 0.5 in both steps, all frequencies keep their level and only
            // their timing is smeared.
            wet[i] = delayed - line[at] * 0.5f;
        }
    }
}
