using System.Globalization;
using System.Linq;

namespace Gloamcraft.Framework;

// Creates the parameters of the request to the settings server. Their order is fixed.
public partial class DynamicSettingsManager
{
    public const string ActionKey = "action";
    public const int ActionGetSettings = 1;
    public const int ActionGetPaymentSettings = 2;

    /// <summary>The documents that are used when there is no settings server.</summary>
    private const string GeneralDocument = "Settings/General";
    private const string PaymentDocument = "Settings/Payments";

    protected virtual List<KeyValuePair<string, string>> CreateMobileSettingsRequestParameters()
    {
        var form = new List<KeyValuePair<string, string>> { new(ActionKey, Text(ActionGetSettings)) };
        AddGeneralSettingsParams(form);
        return form;
    }

    protected virtual List<KeyValuePair<string, string>> CreatePaymentSettingsRequestParameters(
        long loginId, long registrationTimestamp, IReadOnlyList<PromotionRule>? activePromoRules)
    {
        var form = new List<KeyValuePair<string, string>> { new(ActionKey, Text(ActionGetPaymentSettings)) };
        AddGeneralSettingsParams(form);
        form.Add(new("userId", Text(loginId)));
        form.Add(new("registrationDate", Text(registrationTimestamp)));
        form.Add(new("promotions", $"[{string.Join(',', activePromoRules ?? [])}]"));
        return form;
    }

    private void AddGeneralSettingsParams(List<KeyValuePair<string, string>> form)
    {
        void Add(string key, string? value)
        {
            if (!string.IsNullOrEmpty(value))
                form.Add(new(key, value));
        }

        Add("platformId", Text(StoreData.Instance.PlatformId));
        Add("version", Text(VersionSettings.Instance.ApplicationVersion));
        Add("os", SystemInformation.OperatingSystem);
        Add("model", SystemInformation.DeviceModel);
        Add("phoneLocale", SystemInformation.Language);
        Add("store", StoreData.Instance.Name);
        Add("width", Text(Screen.Width));
        Add("height", Text(Screen.Height));
        Add("dpi", Text(Screen.Dpi));
        Add("uniqueId", SystemInformation.DeviceId);
        form.Add(new("selectedLocale", LanguageUtil.GetCachedLanguageCode()));
        form.Add(new("localizationEnvironment", LocalizationEnvironment switch
        {
            LocalizationEnvironmentType.Production => "prod",
            LocalizationEnvironmentType.Test => "test",
            _ => "",
        }));
        // These parameters describe phones, so a desktop sends constant values.
        Add("sim", Text(false));
        Add("sdCard", Text(false));
        Add("eglVersion", Text(0));
        Add("gwVersion", Text(GoogleWalletPaymentProvider.GoogleWalletSupportedVersion));
        Add("osSdk", Text(0));
        if (PlatformInfo.IsMobilePlatform)
            Add("wifi", Text(Services.Network.Look() == NetworkReachability.ReachableViaLocalAreaNetwork));
        form.Add(new("deviceModel", SystemInformation.DeviceModel));
        Add("ram", Text(SystemInformation.MemorySize));
        Add("gpu", Graphics.DeviceName);
        Add("graphicsApi", Graphics.ApiName);
        Add("graphicsMemory", Text(Graphics.MemorySize));
        Add("shaderLevel", Text(Graphics.ShaderLevel));
        Add("cpuCount", Text(SystemInformation.ProcessorCount));
        Add("cpuFrequency", Text(SystemInformation.ProcessorFrequency));
        if (VersionSettings.BuildUniqueId is { } build)
            form.Add(new("BuildUniqueID", build));
    }

    private static string? BuiltInDocument(List<KeyValuePair<string, string>> form)
    {
        var isPayment = form.Any(static field => field.Key == ActionKey && field.Value == Text(ActionGetPaymentSettings));
        return Platform.Content.Load<string>(isPayment ? PaymentDocument : GeneralDocument);
    }

    private static string Text(IFormattable value) => value.ToString(null, CultureInfo.InvariantCulture);

    private static string Text(bool value) => value ? "True" : "False";

    /// <summary>A promotion in which the player takes part.</summary>
    public sealed class PromotionRule(int id, int testGroup)
    {
        public int Id = id;
        public int TestGroup = testGroup;

        public override string ToString() =>
            string.Create(CultureInfo.InvariantCulture, $"{{\"id\":{Id},\"testGroup\":{TestGroup}}}");
    }

    /// <summary>Applies the server addresses of a web page that hosts the program.</summary>
    protected virtual void TransferToLocationSettings(NJSBridge.ClientVarsSchema? clientVars)
    {
        if (clientVars == null)
            return;
        var locations = LocationSettings.Instance;
        if (!string.IsNullOrWhiteSpace(clientVars.weaverUrl))
            locations.WeaverAddress = clientVars.weaverUrl;
        if (clientVars.weaverPort != 0)
            locations.WeaverPort = clientVars.weaverPort;
        if (!string.IsNullOrWhiteSpace(clientVars.overseerUrl))
            locations.OverseerAddress = clientVars.overseerUrl;
        if (clientVars.overseerPort != 0)
            locations.OverseerPort = clientVars.overseerPort;
    }
}
