namespace Gloamcraft.Client;

/// <summary>Shows a player, and updates when the player's avatar, name, level or VIP state changes.</summary>
public class UserInfoRenderer : NRenderer
{
    [Authored] public bool SubscribeToUserEnabled = true;

    public UserInfo? User { get; private set; }

    public bool IsVip => User is { IsVip: true };

    public bool IsVipExpired => User is { VIPExpired: true };

    public bool VipIsAboutToExpire => User is { VIPIsAboutToExpire: true };

    public int AvatarID => User?.AvatarId ?? 0;

    public string? UserName => User?.UserName;

    /// <summary>
    /// After the tutorial, other players are shown with at least the minimum opponent level. The bot of the last tutorial
    /// battle keeps its level.
    /// </summary>
    public int Level => User == null ? 0
        : User.UserId == UserModel.Instance.UserId || User.UserId == UserInfo.TutorialBotId ? User.Level
        : !TutorialsModel.Instance.AreAllTutorialBattlesFinished ? User.Level
        : Math.Max(User.Level, Game.GeneralSettings!.MinimumOpponentLevel);

    public float LevelProgress => User?.LevelProgress ?? 0f;

    public int VIPBlingLevel => User?.VIPLevel + 1 ?? 0;

    public Texture? AvatarTexture => AvatarUtils.GetTexture(AvatarID);

    public DateTime MemberSinceDate => User?.MemberSince.ToLocalTime(Game.Clock) ?? default;

    public DateTime VIPExpiresDateTime => User?.VipExpiresAt.ToLocalTime(Game.Clock) ?? NTime.Now;

    public DateTime CurrentTime => Game.Clock.CurrentTime.ToLocalTime(Game.Clock);

    public TimeSpan VIPExpiresTimeSpan => TimeSpan.FromMilliseconds(User == null ? 0 : Game.Clock.GetTimeTo(User.VipExpiresAt));

    /// <summary>0 on the last day, and −1 afterwards.</summary>
    public int DaysUntilVipExpires => DaysUntil(VIPExpiresDateTime, CurrentTime);

    private static EventType[] UserEvents =>
        [UserModel.UpdatedAvatar, UserModel.UpdatedName, UserModel.OnLevelUp, UserModel.OnExperienceGained];

    public static int DaysUntil(DateTime expiry, DateTime now)
    {
        var left = expiry.ToUniversalTime() - now.ToUniversalTime();
        return left < TimeSpan.Zero ? -1 : TimeUtils.IsSameDay(expiry, now) ? 0 : (int)Math.Ceiling(left.TotalDays);
    }

    protected virtual void UserUpdated() => Refresh();

    protected virtual void OnVipBought(EventArgs args) => Refresh();

    protected override void BeforeDataChanged(object? oldValue, object? newValue)
    {
        base.BeforeDataChanged(oldValue, newValue);
        if (ReferenceEquals(User, newValue))
            return;
        UnsubscribeFromUser();
        User = newValue as UserInfo;
        if (User == null || !SubscribeToUserEnabled)
            return;
        foreach (var change in UserEvents)
            User.Subscribe(change, UserUpdated);
        User.Subscribe(VipModel.VIPStateUpdate, OnVipBought);
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        UnsubscribeFromUser();
    }

    private void UnsubscribeFromUser()
    {
        if (User == null)
            return;
        foreach (var change in UserEvents)
            User.Unsubscribe(change, UserUpdated);
        User.Unsubscribe(VipModel.VIPStateUpdate, OnVipBought);
    }
}
