namespace Gloamcraft.Client;

/// <summary>Three lines that describe the benefits of the VIP membership.</summary>
public class VipBenefits : NGroup
{
    [Authored(Required = true)] private NLocalizedLabel xpLabel;
    [Authored(Required = true)] private NLocalizedLabel goldLabel;
    [Authored(Required = true)] private NLocalizedLabel keyLabel;

    protected override void OnStart()
    {
        base.OnStart();
        var vip = Game.Settings.VipSettings!;
        xpLabel.SetLocalizationSettings("vip_popup_extra_xp_received", Percent(vip.VipXpBonusPercentage));
        goldLabel.SetLocalizationSettings("vip_popup_extra_gold_received", Percent(vip.VipGoldBonusPercentage));
        keyLabel.SetLocalizationSettings("vip_popup_chest_opening_decrease", Percent(vip.VipChestDurationDecreasePercentage));
    }

    private static string Percent(float part) => (part * 100).ToString("G6", NLocalization.Numbers);
}
