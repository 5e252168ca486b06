namespace Gloamcraft.Models;

/// <summary>
/// The sections of the general settings document. A section replaces its settings completely: values that it does not contain
/// get the defaults of the class declared here.
/// </summary>
public sealed class SettingsSchemaZL
{
    public VersionSettingsZL? Versions { get; set; }
    public LocationSettingsZL? Locations { get; set; }
    public OptionalModulesSettingsZL? OptionalModules { get; set; }
    public FontSettings? Fonts { get; set; }
    public RedeemSettings? RedeemCodes { get; set; }
    public GuiSettings? GuiSettings { get; set; }
    public SkinSettings? SkinSettings { get; set; }
    public PopupSettings? PopupSettings { get; set; }
    public LocalizationSettings? Localizations { get; set; }
    public AtlasSettings? AtlasSettings { get; set; }
    public SocialNetworkSettings? SocialNetworkSettings { get; set; }
    public CircleSettings? Circle { get; set; }
    public ServerCommunicationSettingsZL? ServerCommunication { get; set; }
    public QualitySetup? QualitySettings { get; set; }
    public ClientInfo? ClientInfo { get; set; }
    public GuestSettings? GuestSettings { get; set; }
    public RateThisAppSettingsZl? RateThisApp { get; set; }
}

/// <summary>The only section of the payment document.</summary>
public sealed class PaymentsSettingsSchema
{
    public PaymentsSettings? Payments { get; set; }
}
