namespace Gloamcraft.Client;

/// <summary>
/// Shows a player's avatar, name, level, experience and trophies, and in a battle also the guild. All parts are optional.
/// </summary>
public class UserInfoGroup : UserInfoRenderer
{
    [Authored] public AvatarGroup? Avatar;

    /// <summary>The side of the battle whose guild is shown.</summary>
    [Authored] public CreepOwner Owner;

    [Authored] private NLabel? userNameLabel;
    [Authored] private NLabel? userLevelLabel;
    [Authored] private NComponent? levelProgress;

    /// <summary>The part of the experience bar that is always filled.</summary>
    [Authored] private float xpBarCutout;

    [Authored] private NLabel? tropyCountLabel;
    [Authored] private NLabel? userClanLabel;

    private float reservedXpForAnimation;

    public NLabel? UsernameLabel => userNameLabel;

    public NLabel? RatingLabel => tropyCountLabel;

    public NLabel? UserLevelLabel => userLevelLabel;

    public NLabel? UserClanLabel => userClanLabel;

    /// <summary>The experience that an animation will add later.</summary>
    public float ReservedXpForAnimation
    {
        get => reservedXpForAnimation;
        set
        {
            reservedXpForAnimation = value;
            UpdateXp();
        }
    }

    public float XpAnimated => (User?.Experience ?? 0) - reservedXpForAnimation;

    public int LevelAnimated => Game.Settings.LevelSettings!.ConvertExperienceToLevel((int)XpAnimated);

    protected virtual void UpdateXp() =>
        levelProgress?.Image!.fillAmount = Scalar.Lerp(xpBarCutout, 1f, UserInfo.LevelProgressFor(XpAnimated, LevelAnimated));

    protected virtual void OnLevelUp(int newLevel)
    {
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        Avatar?.Data = User;
        userNameLabel?.Label!.Text = UserName ?? "";
        userNameLabel?.Label!.ProcessTextImmediately();
        userClanLabel?.Label!.Text = BattleMaster.Instance.Simulator?.BattleData.GetPlayerData(Owner)?.ClanName ?? "";
        UpdateXp();
        userLevelLabel?.Label!.Text = User?.Level.ToStringLookup();
        tropyCountLabel?.Label!.Text = User?.Rating.ToAmountString();
    }
}
