namespace Gloamcraft.Models;

/// <summary>The game uses one font and has no minimum font size.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(FontSettings))]
public class FontSettingsZL : FontSettings
{
    private const string ReferenceFont = "QuattrocentoReference";

    private static readonly int[] Sizes =
    [
        8, 10, 12, 14, 16, 18, 20, 22, 25, 28, 30, 32, 34, 36, 38, 42, 46, 48, 50, 54, 60, 66, 72, 80, 88, 96, 110, 128,
    ];

    public FontSettingsZL()
    {
        availableFonts = [ReferenceFont];
        fontTemplatesLocations = new() { [ReferenceFont] = "Fonts/" + ReferenceFont };
        DefaultFontName = ReferenceFont;
    }

    protected override Dictionary<int, Dimension> GenerateSupportedFontList()
    {
        var supported = new Dictionary<int, Dimension>();
        foreach (var size in Sizes)
            supported[size] = new Dimension(size);
        return supported;
    }
}
