namespace Gloamcraft.Battle;

/// <summary>The bonuses of the VIP membership, and when the player is reminded of its end.</summary>
public partial class VipSettings : SerializableSettings
{
    public float ExpiresWarningInDays;
    public float RenewOptionInDays;
    public float VipXpBonusPercentage = 0.5f;

    /// <summary>The factor by which the opening time of a chest is multiplied.</summary>
    public float VipChestDurationDecreasePercentage = 0.25f;

    public float VipGoldBonusPercentage = 0.5f;
    public int ExtraDaysToKeepMemberSince = 3;
    public double DaysToShowVIPInBattleEndedPopup = 7;

    /// <summary>If false, nobody is treated as VIP, whatever the server says.</summary>
    public bool Enabled;
}
