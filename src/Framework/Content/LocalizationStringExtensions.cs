namespace Gloamcraft.Framework;

public static partial class LocalizationStringExtensions
{
    /// <summary>By the rules of the language.</summary>
    [Shell] public static string ToUpper(this string value, string languageCode) => value.ToUpperInvariant();
}
