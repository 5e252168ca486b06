using System.Text;
using System.Text.RegularExpressions;

namespace Gloamcraft.Models;

/// <summary>With what the player did it. Its words are those of the language at the time it is published.</summary>
public partial class OpenGraphObject(
    string type, Func<string> titleLocalizationMethod, Func<string> descriptionLocalizationMethod, string image)
{
    public string Type => type;
    public Func<string> TitleLocalizationMethod => titleLocalizationMethod;
    public Func<string> DescriptionLocalizationMethod => descriptionLocalizationMethod;
    public string Image => image;

    /// <summary>All that RFC 2396 calls neither reserved nor unreserved.</summary>
    [GeneratedRegex(@"[^A-Za-z0-9\-_.!~*'();/?:@&=+$,]+")]
    private static partial Regex Unsafe { get; }

    /// <summary>The form in which it travels inside a link.</summary>
    public override string ToString()
    {
        var text = $"og:type={type}&og:title={Escape(titleLocalizationMethod())}&og:image={image}"
            + $"&og:description={Escape(descriptionLocalizationMethod())}";
        return Convert.ToBase64String(Encoding.UTF8.GetBytes(text)).Replace('+', '-').Replace('/', '_');
    }

    private static string Escape(string text) => Unsafe.Replace(text, run => Uri.EscapeDataString(run.Value));
}
