namespace Gloamcraft.Models.Tests;

public class SettingsTests : IDisposable
{
    private readonly Stage stage = new();
    private readonly List<string> events = [];

    public SettingsTests()
    {
        _ = new VersionSettingsZL();
        _ = new ServerCommunicationSettingsZL();
        _ = new OptionalModulesSettingsZL();
    }

    public void Dispose()
    {
        DynamicSettingsManager.Instance.Clear();
        ServerAddresses.SettingsUrl = "";
        _ = new LocationSettingsZL();
        _ = new LocalizationSettingsZL();
        _ = new VersionSettingsZL();
        _ = new ServerCommunicationSettingsZL();
        _ = new OptionalModulesSettingsZL();
        stage.Dispose();
    }

    private static bool Load(string json) => DynamicSettingsManager.Instance.LoadGeneralSettings(json, false);

    [Fact]
    public void Sections_of_a_settings_document_replace_their_settings_and_others_stay()
    {
        var versions = VersionSettings.Instance;
        var modules = OptionalModulesSettingsZL.Instance!;
        modules.LogoutForceToRooot = false;
        modules.FaqURL = "old";
        Assert.True(Load("{}"));
        Assert.Same(versions, VersionSettings.Instance);
        var changes = 0;
        void Count() => changes++;
        VersionSettings.OnVersionChanged += Count;
        Assert.True(Load("""
            {
              "versions": { "Minimal": 99 }, "Unknown": { "deep": [[{}]] },
              "Versions": { "Latest": 31, "Other": [1, { "a": null }], "MinimalAssetBundleVersion": 4 },
              "OptionalModules": { "TermsOfServiceURL": "new" },
              "Locations": { "CdnAddress": "http://content/", "OverseerPort": 7000 },
              "RateThisApp": { "Enabled": true },
              "ClientInfo": null,
              "ServerCommunication": { "SessionSettings": { "1000": { "TimeSyncRetryDelays": [3], "TimeMarginMultiplier": 2 } } }
            }
            """));
        VersionSettings.OnVersionChanged -= Count;
        Assert.Equal((29, 31, 0, 4), (
            VersionSettings.Instance.ApplicationVersion, VersionSettings.Instance.Latest, VersionSettings.Instance.Minimal,
            VersionSettingsZL.Instance!.MinimalAssetBundleVersion));
        Assert.Equal(2, changes);
        Assert.Equal((true, null, "new"), (
            OptionalModulesSettingsZL.Instance!.LogoutForceToRooot, OptionalModulesSettingsZL.Instance.FaqURL,
            OptionalModulesSettingsZL.Instance.TermsOfServiceURL));
        Assert.Equal("http://content/locales/v3/wizards/de.zip", LocationSettings.Instance.GetLocalizationFileUrl(3, "de"));
        Assert.Equal(3, RateThisAppSettingsZl.Instance!.NumOfConsuctiveWins);
        var servers = ServerCommunicationSettings.Instance;
        Assert.Equal([3], servers[1000].TimeSyncRetryDelays);
        Assert.True(servers[1001].SynchronizeTime);
        Assert.Same(servers[1003], servers[2]);
        Assert.Empty(stage.Errors);
    }

    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("{ \"Versions\": { \"Latest\": 5")]
    [InlineData("{ \"Versions\": { \"Latest\": 5 }, \"Locations\": { \"OverseerPort\": \"7000\" } }")]
    [InlineData("{ \"ServerCommunication\": { \"SessionSettings\": { \"1000\": { \"TimeMarginMultiplier\": 1.5 } } } }")]
    [InlineData("{ \"ServerCommunication\": { \"SessionSettings\": { \"one\": {} } } }")]
    public void Invalid_settings_document_is_refused(string json)
    {
        Assert.False(Load(json));
        Assert.NotEmpty(stage.Errors);
    }

    [Fact]
    public void Missing_payment_settings_have_defaults()
    {
        Assert.True(DynamicSettingsManager.Instance.LoadPaymentSettings("""
            { "Payments": { "FyberApplicationId": " ", "GooglePayment": { "OffersV3": [
              { "ProductId": "gems1", "Amount": 80, "PromotionInfo": { "PromotionId": 3 } }] } } }
            """, false));
        var payments = PaymentsSettings.Instance;
        Assert.Null(payments.FyberApplicationId);
        Assert.Equal(6, payments.Mediation.ProviderSequence.Count);
        Assert.Same(payments.Mediation.ProviderConfigs, payments.Mediation.ProviderConfigs);
        Assert.True(payments.GooglePayment.V3Enabled);
        Assert.Equal((80, 3, -1), (
            payments.GooglePayment.OffersV3[0].Amount, payments.GooglePayment.OffersV3[0].PromotionInfo!.PromotionId,
            payments.GooglePayment.OffersV3[0].PromotionInfo!.SecondsUntilEnd));
    }

    [Fact]
    public void Settings_determine_the_languages_and_the_key_of_the_chosen_one()
    {
        Assert.True(Load("""
            { "Localizations": { "SupportedLanguages": [{ "Code": "en_US" }, { "Code": "de_DE", "Name": "Deutsch" }],
              "LanguageIdPlayerPrefsKey": "Tongue" } }
            """));
        Assert.Equal([LanguageInfo.AmericanEnglish, LanguageInfo.German], LocalizationSettings.Instance.SupportedLanguages);
        LanguageUtil.SetCachedLanguageId(LanguageInfo.German.Id);
        Assert.Equal(LanguageInfo.German.Id, PlayerPrefVariables.GetInt("Tongue", true).Value);

        // Only languages are offered that the game supports and for which the server has texts.
        Assert.True(Load("""{ "OptionalModules": { "AvailableLanguages": ["vi_VN", "de_DE"] } }"""));
        Assert.Equal([LanguageInfo.AmericanEnglish, LanguageInfo.Vietnamese], LocalizationSettings.Instance.SupportedLanguages);
    }

    [Fact]
    public void Device_ids_shared_by_many_devices_are_not_used()
    {
        var settings = new GuestSettings { BadSerialIdsArray = ["my-serial-1"] };
        Assert.All(
            ["", "  ", "1234567", "0123456789ABCDEF", "Unavailable", "my-serial-1"], id => Assert.True(settings.IsSerialBad(id)));
        Assert.All(["0123456789abcdef", "R58M123ABCD", "my-serial-2"], id => Assert.False(settings.IsSerialBad(id)));
        Assert.False(settings.IsAndroidIdBad("my-serial-1"));
    }

    private void Use(SettingsServer server)
    {
        ServerAddresses.SettingsUrl = server.Url;
        _ = new LocationSettingsZL();
    }

    private static string? Kept(string which) => PlayerPrefVariables.GetString($"Cached {which} Dynamic Settings").Value;

    [Fact]
    public void Settings_are_requested_twice_and_the_outcome_is_reported_once()
    {
        const string good = """{ "Versions": { "Latest": 30 } }""";
        using var server = new SettingsServer((500, "broken"), (200, good), (200, null), (200, null), (200, "null"), (200, ""));
        Use(server);
        void Fetch() => DynamicSettingsManager.Instance.FetchGeneralSettings(success => events.Add(success.ToString()));

        Fetch();
        stage.Until(() => events.Count > 0);
        Assert.Equal(good, Kept("General"));
        Assert.Equal(30, VersionSettings.Instance.Latest);

        // If the server never answers, there are two attempts of ten seconds each.
        Fetch();
        stage.Until(() => server.Forms.Count == 3);
        stage.Step(10.1);
        stage.Until(() => server.Forms.Count == 4);
        Assert.Single(events);
        stage.Step(10.1);
        stage.Until(() => events.Count == 2);

        // Answers without settings don't replace the valid copy.
        Fetch();
        stage.Until(() => events.Count == 3);
        Fetch();
        stage.Until(() => events.Count == 4);
        Assert.Equal(["True", "False", "False", "False"], events);
        Assert.Equal(good, Kept("General"));
        Assert.Equal(30, VersionSettings.Instance.Latest);

        Fetch();
        DynamicSettingsManager.Instance.Clear();
        stage.LetPass();
        Assert.Equal(4, events.Count);
        Assert.StartsWith("action=1&platformId=1&version=29&os=", server.Forms[0]);
        Assert.Contains(
            "&localizationEnvironment=prod&sim=False&sdCard=False&eglVersion=0&gwVersion=-1&osSdk=0&wifi=", server.Forms[0]);
    }

    [Fact]
    public void Payment_settings_fall_back_to_the_stored_document()
    {
        const string good = """{ "Payments": { "UseThirdPartyMediation": true } }""";
        using var server = new SettingsServer((200, good), (200, "{ \"Payments\": 3 }"));
        Use(server);
        List<DynamicSettingsManager.PromotionRule> rules = [new(7, 0), new(8, 1)];
        void Fetch() => DynamicSettingsManager.Instance.FetchPaymentSettings(5, 99, rules, () => events.Add("done"));
        Fetch();
        stage.Until(() => events.Count == 1);
        _ = new PaymentsSettings();
        Fetch();
        stage.Until(() => events.Count == 2);
        Assert.True(PaymentsSettings.Instance.UseThirdPartyMediation);
        Assert.Equal(good, Kept("Payment"));
        Assert.EndsWith(
            "&userId=5&registrationDate=99&promotions="
                + Uri.EscapeDataString("""[{"id":7,"testGroup":0},{"id":8,"testGroup":1}]"""), server.Forms[0]);
    }
}
