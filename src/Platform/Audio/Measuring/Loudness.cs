namespace Gloamcraft.Platform;

/// <summary>Measures the perceived loudness of stereo sound in LUFS, as defined in ITU-R BS.1770.</summary>
public static class Loudness
{
    private const double Silence = -70;

    /// <summary>Passages that are quieter than the average by this many LU are ignored.</summary>
    private const double Gate = 10;

    private const double WindowSeconds = 0.4;
    private const int StepsInWindow = 4;

    /// <summary>Returns the loudness of the whole sound. It is negative infinity for silence.</summary>
    public static double Of(ReadOnlySpan<float> samples, int sampleRate)
    {
        var windows = Windows(samples, sampleRate);
        var average = Average(windows, Silence);
        return ToLufs(Average(windows, ToLufs(average) - Gate));
    }

    /// <summary>Returns one value for each interval of the given length.</summary>
    public static IReadOnlyList<double> Over(ReadOnlySpan<float> samples, int sampleRate, double seconds)
    {
        var steps = Steps(samples, sampleRate);
        var size = Math.Max(1, (int)Math.Round(seconds / WindowSeconds * StepsInWindow));
        var values = new List<double>();
        for (var i = 0; i < steps.Count; i += size)
            values.Add(ToLufs(Mean(steps, i, Math.Min(size, steps.Count - i))));
        return values;
    }

    private static double ToLufs(double power) => 10 * Math.Log10(power) - 0.691;

    private static double Average(List<double> windows, double above)
    {
        var sum = 0.0;
        var count = 0;
        foreach (var power in windows)
        {
            if (ToLufs(power) > above)
            {
                sum += power;
                count++;
            }
        }

        return count == 0 ? 0 : sum / count;
    }

    private static List<double> Windows(ReadOnlySpan<float> samples, int sampleRate)
    {
        var steps = Steps(samples, sampleRate);
        var windows = new List<double>();
        // A sound that is shorter than the window is measured as one window.
        for (var i = 0; i == 0 || i + StepsInWindow <= steps.Count; i++)
            windows.Add(Mean(steps, i, Math.Min(StepsInWindow, steps.Count - i)));
        return windows;
    }

    private static double Mean(List<double> steps, int from, int count)
    {
        var sum = 0.0;
        for (var i = from; i < from + count; i++)
            sum += steps[i];
        return count == 0 ? 0 : sum / count;
    }

    /// <summary>Returns the weighted power of both channels for each tenth of a second.</summary>
    private static List<double> Steps(ReadOnlySpan<float> samples, int sampleRate)
    {
        var size = (int)(sampleRate * WindowSeconds / StepsInWindow);
        var left = new KWeighting(sampleRate);
        var right = new KWeighting(sampleRate);
        var steps = new List<double>();
        var sum = 0.0;
        var count = 0;
        for (var i = 0; i + 1 < samples.Length; i += 2)
        {
            var l = left.Next(samples[i]);
            var r = right.Next(samples[i + 1]);
            sum += l * l + r * r;
            if (++count < size && i + 3 < samples.Length)
                continue;
            steps.Add(sum / count);
            sum = 0;
            count = 0;
        }

        return steps;
    }
}
