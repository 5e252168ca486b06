namespace Xunit;

/// <summary>
/// A test that opens a hidden window. Where there is no display it is skipped, unless the machine promises one.
/// </summary>
public sealed class DisplayFactAttribute : FactAttribute
{
    public DisplayFactAttribute() => Skip = Display.Missing;
}

/// <summary>The same with a table of cases.</summary>
public sealed class DisplayTheoryAttribute : TheoryAttribute
{
    public DisplayTheoryAttribute() => Skip = Display.Missing;
}

/// <summary>A test that takes over mouse and keyboard, which is nothing to do to a person's desktop.</summary>
public sealed class VirtualScreenFactAttribute : FactAttribute
{
    public VirtualScreenFactAttribute() =>
        Skip = Display.IsPromised
            ? null
            : "It needs a display of its own, and xdotool; DISPLAY_PROMISED=1 says that they are there.";
}

internal static class Display
{
    /// <summary>Why a window cannot open; null when it can.</summary>
    public static string? Missing => !OperatingSystem.IsLinux() || Has("DISPLAY") || Has("WAYLAND_DISPLAY") || IsPromised
        ? null
        : "There is no display here; 'xvfb-run -a dotnet test' gives one.";

    public static bool IsPromised => Has("DISPLAY_PROMISED");

    private static bool Has(string variable) => !string.IsNullOrEmpty(Environment.GetEnvironmentVariable(variable));
}
