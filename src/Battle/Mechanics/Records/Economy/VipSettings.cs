namespace Gloamcraft.Battle;

/// <summary>Bonuses of the VIP membership, and when its end is spoken of.</summary>
public partial class VipSettings : SerializableSettings
{
    public float ExpiresWarningInDays;
    public float RenewOptionInDays;
    public float VipXpBonusPercentage = 0.5f;

    /// <summary>The factor on a chest's opening time.</summary>
    public float VipChestDurationDecreasePercentage = 0.25f;

    public float VipGoldBonusPercentage = 0.5f;
    public int ExtraDaysToKeepMemberSince = 3;
    public double DaysToShowVIPInBattleEndedPopup = 7;

    /// <summary>Without it nobody counts as VIP, whatever the server says.</summary>
    public bool Enabled;
}
