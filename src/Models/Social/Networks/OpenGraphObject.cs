using System.Text;
using System.Text.RegularExpressions;

namespace Gloamcraft.Models;

/// <summary>The object of a published action. Its texts are in the language used at the time of publication.</summary>
public partial class OpenGraphObject(
    string type, Func<string> titleLocalizationMethod, Func<string> descriptionLocalizationMethod, string image)
{
    public string Type => type;
    public Func<string> TitleLocalizationMethod => titleLocalizationMethod;
    public Func<string> DescriptionLocalizationMethod => descriptionLocalizationMethod;
    public string Image => image;

    /// <summary>Matches all characters that RFC 2396 lists as neither reserved nor unreserved.</summary>
    [GeneratedRegex(@"[^A-Za-z0-9\-_.!~*'();/?:@&=+$,]+")]
    private static partial Regex Unsafe { get; }

    /// <summary>Returns the encoded form used in links.</summary>
    public override string ToString()
    {
        var text = $"og:type={type}&og:title={Escape(titleLocalizationMethod())}&og:image={image}"
            + $"&og:description={Escape(descriptionLocalizationMethod())}";
        return Convert.ToBase64String(Encoding.UTF8.GetBytes(text)).Replace('+', '-').Replace('/', '_');
    }

    private static string Escape(string text) => Unsafe.Replace(text, run => Uri.EscapeDataString(run.Value));
}
