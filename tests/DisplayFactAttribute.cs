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

internal static class Display
{
    /// <summary>Why a window cannot open; null when it can.</summary>
    public static string? Missing => !OperatingSystem.IsLinux() || Has("DISPLAY") || Has("WAYLAND_DISPLAY") || Has("DISPLAY_PROMISED")
        ? null
        : "There is no display here; 'xvfb-run -a dotnet test' gives one.";

    private static bool Has(string variable) => !string.IsNullOrEmpty(Environment.GetEnvironmentVariable(variable));
}
