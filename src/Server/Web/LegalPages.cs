using System.IO;
using System.Text;

namespace Gloamcraft.Server;

/// <summary>
/// The privacy policy and the terms of service. The client's settings link to these pages, unless the operator has configured
/// others.
/// </summary>
[StoredAs("LegalPages")]
internal sealed class LegalPages : Feature, IWebRoute, IListener<SettingsAsked>
{
    private const string Privacy = "/privacy", Terms = "/terms";

    public void Handle(SettingsAsked asked)
    {
        if (asked.IsPayment)
            return;
        var modules = asked.Section("OptionalModules");
        modules["PrivacyURL"] ??= Server.WebRoot + Privacy;
        modules["TermsOfServiceURL"] ??= Server.WebRoot + Terms;
    }

    public bool Serves(string path) => path is Privacy or Terms;

    public WebAnswer Answer(WebCall call)
    {
        var name = call.Path == Privacy ? "Privacy" : "Terms";
        // The game adds its own language to the address, because the browser may use another one.
        var language = call.Query["language_code"] ?? call.Headers["Accept-Language"];
        var isVietnamese = language?.StartsWith("vi", StringComparison.OrdinalIgnoreCase) == true;
        var text = Read(isVietnamese ? name + ".vi" : name);
        return new WebAnswer(Encoding.UTF8.GetBytes(Read("Frame").Replace("{{text}}", text, StringComparison.Ordinal)))
        {
            Headers = { ["Content-Type"] = "text/html; charset=utf-8" },
        };
    }

    private static string Read(string name)
    {
        using var page = new StreamReader(typeof(LegalPages).Assembly.GetManifestResourceStream($"{name}.html")!);
        return page.ReadToEnd();
    }
}
