using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The logged-in player: profile, avatars and battle history.</summary>
public partial class UserModel : BaseWizardModel<UserModel>
{
    public static readonly EventType OnExperienceGained = EventManager.CreateEventType();
    public static readonly EventType OnLevelUp = EventManager.CreateEventType();
    public static readonly EventType RatingAdded = EventManager.CreateEventType();
    public static readonly EventType ArenaUp = EventManager.CreateEventType();
    public static readonly EventType ArenaDown = EventManager.CreateEventType();

    /// <summary>Raised when the player's name or the guild emblem next to it has changed.</summary>
    public static readonly EventType UpdatedName = EventManager.CreateEventType();
    public static readonly EventType UpdatedAvatar = EventManager.CreateEventType();

    /// <summary>Raised after every response, including a refusal.</summary>
    public static readonly EventType BattleHistoryUpdated = EventManager.CreateEventType();

    private ModelUserInfo userInfo = new();

    /// <summary>Before the login this is a placeholder named "NullUser" with id 0.</summary>
    public UserInfo UserInfo => userInfo;
    public long UserId => userInfo.UserId;
    public string? UserName => userInfo.UserName;
    public int Experience => userInfo.Experience;
    public int Level => userInfo.Level;
    public float LevelProgress => userInfo.LevelProgress;
    public int Rating => userInfo.Rating;
    public int ArenaLevel => userInfo.ArenaLevel;
    public int AvatarId => userInfo.AvatarId;
    public List<int> CustomAvatarIds { get; private set; } = [];

    /// <summary>The player's id in base 36, which is short enough to be read aloud.</summary>
    public string PackedUserId
    {
        get
        {
            const string Digits = "0123456789abcdefghijklmnopqrstuvwxyz";
            var packed = "";
            for (var rest = UserId; rest != 0; rest /= Digits.Length)
                packed = Digits[(int)Math.Abs(rest % Digits.Length)] + packed;
            return packed;
        }
    }

    public override void Initialize(WizardLoginResponse response)
    {
        userInfo = new ModelUserInfo(response.userInfo!, response.vipInfo);
        unrevealed.Clear();
        flyingExperience = 0;
        CustomAvatarIds = [.. response.customAvatars];
        BattleHistory = [.. response.battleHistory];
        HasMoreBattlesHistory = BattleHistory.Count > ShortHistory;
    }

    public override void Subscribe()
    {
        CardModel.Instance.Subscribe(CardModel.CardUnlocked, CountCard);
        GuildsModel.Instance.Subscribe(GuildsModel.GuildMembershipChanged, FollowGuildEmblem);
        GuildsModel.Instance.Subscribe(GuildsModel.GuildInfoUpdated, FollowGuildEmblem);
    }

    public override void Unsubscribe()
    {
        CardModel.Instance.Unsubscribe(CardModel.CardUnlocked, CountCard);
        GuildsModel.Instance.Unsubscribe(GuildsModel.GuildMembershipChanged, FollowGuildEmblem);
        GuildsModel.Instance.Unsubscribe(GuildsModel.GuildInfoUpdated, FollowGuildEmblem);
    }

    public override void OnTick() => userInfo.CheckVipExpiry();

    public override void OnBattleEnded(BattleEndArgs args)
    {
        if (args.IsTutorial || args.IsReplay)
            return;
        if (!args.IsPractice)
            RefreshBattleHistory();
        if (args.UserIsWinner && args.RealRatingDiff > 0)
            userInfo.BattlesWon++;
    }

    public override void Clear()
    {
        base.Clear();
        userInfo = new ModelUserInfo();
        unrevealed.Clear();
        flyingExperience = 0;
        CustomAvatarIds.Clear();
    }

    public void AddRatingOnClient(int change)
    {
        var arena = ArenaLevel;
        userInfo.AddRating(change);
        Dispatch(RatingAdded);
        if (ArenaLevel != arena)
            Dispatch(ArenaLevel > arena ? ArenaUp : ArenaDown);
    }

    public void AddExperienceOnClient(int value)
    {
        if (value < 0)
            throw new ArgumentException("Value cannot be negative", nameof(value));
        if (value == 0)
            return;
        var level = Level;
        userInfo.AddExperience(value);
        if (Level == level)
            return;
        Dispatch(OnLevelUp);
        AppsFlyerWrapperZL.trackEvent("level_up");
    }

    public void GiveRewards(IEnumerable<Reward> rewards, bool cardsAreNew = true, bool ignoreCards = false)
    {
        foreach (var reward in rewards)
            GiveReward(reward, cardsAreNew, ignoreCards);
    }

    /// <summary>Only cards are added by the client. Currency and items arrive with the next wallet update.</summary>
    public void GiveReward(Reward reward, bool cardsAreNew = true, bool ignoreCards = false)
    {
        if (reward.type == RewardType.Spell && !ignoreCards)
            CardModel.Instance.AddCardOnClient((SpellType)reward.spellType, reward.spellCount, cardsAreNew);
    }

    public void VIPBought(VipInfo vip)
    {
        userInfo.UpdateVipInfo(vip);
        userInfo.Dispatch(VipModel.VIPStateUpdate);
    }

    public void OnCardDonated(int count) => userInfo.CardDonationsTotal += count;

    private void CountCard(EventArgs args)
    {
        if (args is CardEvent { Unlocked: true })
            userInfo.IncrementCardsObtained(1);
    }

    private void FollowGuildEmblem()
    {
        var emblem = GuildsModel.Instance.MyGuild?.Emblem ?? GuildEmblem.NoEmblem;
        if (emblem.Id == userInfo.GuildEmblem.Id)
            return;
        userInfo.GuildEmblem = emblem;
        userInfo.Dispatch(UpdatedName);
    }

    /// <summary>
    /// The own player's data. It forwards its events to the model's listeners, and its deck is always the active one.
    /// </summary>
    private sealed class ModelUserInfo : UserInfo
    {
        public ModelUserInfo() : base(0, "NullUser", 1, GuildEmblem.NoEmblemId)
        {
        }

        public ModelUserInfo(Protocol.UserInfo user, VipInfo? vip) : base(user)
        {
            if (Level > Game.Settings.LevelSettings?.MaxEnabledLevel)
                SetExperience(Experience);
            if (vip != null)
                UpdateVipInfo(vip);
        }

        public override IEventDispatcher ParentEventDispatcher => Instance;
        public override WizardType ActiveWizardType => WizardModel.Instance.ActiveWizardType;
        public override List<UserCardInfo>? ActiveWizardCards => WizardModel.Instance.GetActiveDeck()?.ToUserCardList();

        public void AddExperience(int amount)
        {
            SetExperience(Experience + amount);
            Dispatch(OnExperienceGained);
        }
    }
}
