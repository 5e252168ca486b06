using System.Linq;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Gloamcraft.Platform;

namespace Gloamcraft.Game;

/// <summary>Checks that the texts exist whose keys stand in templates and scenes, such as those of labels.</summary>
internal static partial class TextKeyCheck
{
    public static IEnumerable<ContentFault> Faults()
    {
        var texts = NLocalization.Instance.DefaultLanguage;
        return from file in Content.Files
               where file.Extension is ".xml" or ".scene"
               from attribute in XDocument.Parse(file.ReadText(), LoadOptions.SetLineInfo).Descendants().Attributes()
               where KeyAttribute().IsMatch(attribute.Name.LocalName)
               from key in attribute.Value.Split('|', StringSplitOptions.RemoveEmptyEntries)
               where !key.StartsWith('@') && !texts.ContainsKey(key)
               select new ContentFault(
                   file.DisplayName, ((IXmlLineInfo)attribute).LineNumber, $"There is no text with the key '{key}'.");
    }

    [GeneratedRegex("^key(Template|s)$|(Localization|Text|Title|Description|Caption)Key$")]
    private static partial Regex KeyAttribute();
}
