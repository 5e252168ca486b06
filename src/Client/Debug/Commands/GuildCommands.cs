using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The states that the widget of the guild chest can show.</summary>
public enum WidgetState { Hidden, Teasing, Active, Ended }

/// <summary>Opens guild screens with test data. Nothing is sent to the server.</summary>
public static class GuildCommands
{
    private static GuildsModel Model => GuildsModel.Instance;

    private static GuildInfo TestGuild => new()
    {
        Name = "Lantern Testers",
        Description = "Ovo je moj novi kul guild. Yeah, uhhuu!",
        Type = ClanType.ClosedClan,
        Emblem = GuildEmblem.NoEmblem,
    };

    [ExecutableCommand]
    public static void ShowGuildInvitationConfirmPopup() =>
        GuildConfirmationPopup.ShowJoinRequestConfirmation(TestGuild, _ => { });

    [ExecutableCommand]
    public static void ShowCreateGuildConfirmationPopup() =>
        GuildConfirmationPopup.ShowCreateGuildConfirmation(TestGuild, _ => { });

    [ExecutableCommand]
    public static void ShowSelectEmblemPopup() => EmblemSelectionPopup.Show(GuildEmblem.DefaultEmblem, null);

    [ExecutableCommand]
    public static void SimulateDonationRequested()
    {
        const SpellType Card = SpellType.Chaos_03_Fireball;
        CardModel.Instance.AddCardOnClient(Card, 100, isNew: false);
        Model.UpdateCardRequestOnClient(
            new CardRequestInfo { requestedCount = 5, spellType = (int)Card, timestamp = TestTime.FromNow() });
    }

    [ExecutableCommand]
    public static void ShowDonationInfoPopup() => CardDonationInfoPopup.Show(
        new CardRequestInfo
        {
            userId = UserModel.Instance.UserId,
            spellType = (int)SpellType.LavaRift,
            requestedCount = 20,
            donations = { new() { numCards = 5, donorUserId = UserModel.Instance.UserId, timestamp = TestTime.FromNow() } },
        },
        false);

    [ExecutableCommand]
    public static void ThrowVictoryPoint() => FlyingCurrency.ThrowGuildVictoryPoint(Vector3.Zero, 1);

    [ExecutableCommand]
    public static void SimulateBattleEndedAnimation() =>
        UICommands.MainScreen.StartRoutine(UICommands.MainScreen.MainScreenEnteredFlow(new BattleEndArgs
        {
            BattleId = "bla",
            PotentialRatingDiff = 120,
            RatingDiffOvertime = 60,
            WasOvertime = true,
            UserIsWinner = true,
        }));

    /// <summary>For example, 2.5 is half way through the third level.</summary>
    [ExecutableCommand]
    public static void TestGuildChestAnimationController(float start, float end)
    {
        var controller = SceneObject.FindComponent<GuildChestAnimationController>()
            ?? throw new CommandException("No guild chest is shown.");
        controller.StartRoutine(controller.AnimateAll(PointsAt(start), PointsAt(end)));

        static VictoryPoints PointsAt(float level) =>
            new((int)level, (int)(level % 1 * VictoryPoints.GuildSettings.MaxVictoryPointsPerLevel((int)level)));
    }

    [ExecutableCommand]
    public static void AddGuildChestContributors()
    {
        if (Model.CurrentChest is not { } chest)
            return;
        Contribute(chest, chest.contributors.GetRandom()?.userId ?? 0, 1);
        chest.battleCurrency = chest.contributors.Sum(contributor => contributor.amount);
        Model.UpdateClanChestInfo(chest);
    }

    [ExecutableCommand]
    public static void GuildChestVFX(int currency)
    {
        if (Model.CurrentChest is not { } chest)
            return;
        chest.battleCurrency += currency;
        chest.level = VictoryPoints.GuildSettings.GetLevelForBattleCurrency(chest.battleCurrency);
        Contribute(chest, Model.Members!.GetRandom()!.userId, currency);
        Model.UpdateClanChestInfo(chest);
    }

    /// <summary>All states except the last one end automatically after twenty seconds.</summary>
    [ExecutableCommand]
    public static void GuildChestState(WidgetState newState)
    {
        if (Model.MyGuild is not { } guild)
            return;
        var chest = Model.CurrentChest ?? guild.LastChestInfo ?? new ClanChestInfo { slots = 4, cards = 10 };
        var (tease, start, end) = newState switch
        {
            WidgetState.Hidden => (20_000, 120_000, 180_000),
            WidgetState.Teasing => (-60_000, 20_000, 120_000),
            WidgetState.Active => (-300_000, -120_000, 20_000),
            _ => (-600_000, -300_000, -60_000),
        };
        chest.teaseTime = TestTime.FromNow(tease);
        chest.startTime = TestTime.FromNow(start);
        chest.endTime = TestTime.FromNow(end);
        Model.UpdateClanChestInfo(chest);
    }

    private static void Contribute(ClanChestInfo chest, long member, int amount)
    {
        var contributor = chest.contributors.Find(known => known.userId == member);
        if (contributor == null)
            chest.contributors.Add(contributor = new() { userId = member });
        contributor.amount += amount;
        contributor.lastContributedTimestamp = TestTime.FromNow();
    }
}
