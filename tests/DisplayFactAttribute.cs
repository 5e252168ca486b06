namespace Xunit;

/// <summary>
/// A test that opens a hidden window. It is skipped if there is no display, unless the environment says that there must be one.
/// </summary>
public sealed class DisplayFactAttribute : FactAttribute
{
    public DisplayFactAttribute() => Skip = Display.Missing;
}

/// <summary>The same for a test with a table of cases.</summary>
public sealed class DisplayTheoryAttribute : TheoryAttribute
{
    public DisplayTheoryAttribute() => Skip = Display.Missing;
}

/// <summary>
/// A test that controls mouse and keyboard. It runs only on a virtual display, so that it doesn't disturb anybody's work.
/// </summary>
public sealed class VirtualScreenFactAttribute : FactAttribute
{
    public VirtualScreenFactAttribute() =>
        Skip = Display.IsPromised
            ? null
            : "It needs a display of its own, and xdotool; DISPLAY_PROMISED=1 says that they are there.";
}

internal static class Display
{
    /// <summary>Explains why no window can be opened, or is null if one can.</summary>
    public static string? Missing => !OperatingSystem.IsLinux() || Has("DISPLAY") || Has("WAYLAND_DISPLAY") || IsPromised
        ? null
        : "There is no display here; 'xvfb-run -a dotnet test' gives one.";

    public static bool IsPromised => Has("DISPLAY_PROMISED");

    private static bool Has(string variable) => !string.IsNullOrEmpty(Environment.GetEnvironmentVariable(variable));
}
