using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Opens popups and animations of the menu with test data.</summary>
public static partial class UICommands
{
    private const int MostRevealedCards = 10;

    internal static MainScreenController MainScreen =>
        MainScreenController.Instance ?? throw new CommandException("This takes the main menu.");

    [ExecutableCommand]
    public static void BattleEndedPopupWin(bool capped) =>
        ShowEnd(ChestType.SilverChest, end =>
        {
            end.RemainingGoldCap = capped ? 0 : 100;
            end.WasVip = true;
        });

    [ExecutableCommand]
    public static void BattleEndedPopupVip() => BattleEndedPopup.ShowEndBattle(VipVictory());

    [ExecutableCommand]
    public static void BattleEndedPopupWinLow() => ShowEnd(ChestType.SilverChest, end => end.GoldTotal = 5);

    [ExecutableCommand]
    public static void BattleEndedPopupDefeat() => ShowEnd(null, end =>
    {
        end.UserIsWinner = false;
        end.RemainingGoldCap = 1000;
    });

    [ExecutableCommand]
    public static void BattleEndedPopupChestsFull() =>
        ShowEnd(ChestType.SilverChest, end =>
        {
            end.ChestStockFull = true;
            end.RemainingGoldCap = 1000;
        });

    [ExecutableCommand]
    public static void PlayRatingReward() => MainScreen.StartRoutine(MainScreen.AfterBattleRatingReward(VipVictory()));

    [ExecutableCommand]
    public static void ShowLevelUp(int level) => LevelUpPopup.Show(level);

    [ExecutableCommand]
    public static void ShowArenaInfo(int oldLevel, int newLevel) => ArenaInfoPopup.Show(oldLevel, newLevel);

    [ExecutableCommand]
    public static void ShowUserDetailsPopup() => MainThreadInvoker.InvokeOnNextUpdate(
        () => UserDetailsPopup.Show(UserModel.Instance.UserInfo, GuildsModel.Instance.UserGuildEffort, scrollToReplays: false));

    [ExecutableCommand]
    public static void ShowCredits() => Credits.Show();

    [ExecutableCommand]
    public static void ShowCardInfo() => ShowCardInfo(SpellType.Generic_07_Shockwave);

    [ExecutableCommand]
    public static void ShowCardInfo(SpellType spell) =>
        CardInfoPopup.ShowUpgrade(new SpellDefinition(BattleCommands.RecordOf(spell).SpellType, 2, 0), MainScreen.EditDeckButton);

    [ExecutableCommand]
    public static void ThrowGems(int amount)
    {
        for (var i = 0; i < amount; i++)
            FlyingCurrency.ThrowGems(Vector3.Zero, 2);
    }

    [ExecutableCommand]
    public static void ThrowExperience() => FlyingCurrency.ThrowExperience(
        MainScreen.FightButton.PivotPosition(0.5f, 0.5f), ApplicationHeaderController.Instance!.XpCurrencyGroup, 150);

    [ExecutableCommand]
    public static string CardInfoFlash() => Animate(animator => animator.StartReflection());

    [ExecutableCommand]
    public static string CardInfoUpgradeAnimation() => Animate(animator => animator.StartExplosion(() => { }));

    [ExecutableCommand]
    public static string CardInfoBuyAnimation() => Animate(animator => animator.BuyAnimation(() => { }));

    [ExecutableCommand]
    public static void TestGuildChest() => OpenChestPopup.ShowChestInfonAndRewards(
        ChestUtil.CreateChestInfo(ChestType.GuildChestLvl5, 5, ChestInfo.ChestState.ReadyChest),
        [
            TestRewards.Money(gems: 30), TestRewards.Money(gold: 23), TestRewards.Cards(SpellType.Chaos_03_Fireball, 15),
            TestRewards.Cards(SpellType.Chaos_16_DragonsBreath, 85), TestRewards.Cards(SpellType.Chaos_21_AshCloud, 15),
        ]);

    /// <summary>Only shows the animation. The server grants nothing.</summary>
    [ExecutableCommand]
    public static void GiveRewards(int numOfCards, int upgradeItems)
    {
        List<Reward> rewards =
        [
            TestRewards.Money(gems: 30), TestRewards.Money(gems: 30),
            .. CardData.Instance.AllSpells.Take(Math.Min(numOfCards, MostRevealedCards)).Select(card =>
                TestRewards.Cards(card, 15)),
            .. Enumerable.Range(0, Math.Max(0, upgradeItems)).Select(_ =>
                TestRewards.Item(UpgradeCurrencyClass.Void, UpgradeCurrencyTier.Medium)),
        ];
        PopupManager.Instance.CloseTopPopup();
        MainThreadInvoker.InvokeOnNextUpdate(() =>
        {
            var reveal = OrbOpeningPopup.CreatePopup(rewards, Vector3.Zero, null);
            new MenuScope().Backdrop().HandOverTo(reveal);
            reveal.StartAnimations(rewards, "UI_SPELLUNLOCK_SEQUENCE_ENTER");
        });
    }

    [ExecutableCommand]
    public static void KillAllParticles() =>
        SceneObject.FindComponents<ParticleSystem>().ForEach(particles => EngineObject.Destroy(particles.SceneObject));

    /// <summary>Has no effect here, but exists because scripts may call it.</summary>
    [ExecutableCommand]
    public static void FocusGameView()
    {
    }

    /// <summary>
    /// Has no effect here, but exists because scripts may call it. The profiler has its own commands for memory use.
    /// </summary>
    [ExecutableCommand]
    public static void LogMemory()
    {
    }

    [ExecutableCommand]
    public static string ManualStartDownload() =>
        AssetBundlesZl.Instance.DownloadNonFirstRun() ? "Everything is downloaded." : "The download is under way.";

    [ExecutableCommand]
    public static void GC()
    {
        System.GC.Collect();
        Platform.Content.ReleaseUnused();
    }

    private static void ShowEnd(ChestType? chest, Action<BattleEndArgs> change) =>
        BattleEndedPopup.ShowEndBattle(Victory(chest, change));

    private static BattleEndArgs VipVictory() =>
        Victory(ChestType.PlatinumChest, end =>
        {
            end.PotentialRatingDiff = 100;
            end.IsVip = true;
        });

    private static BattleEndArgs Victory(ChestType? chest, Action<BattleEndArgs> change)
    {
        var end = new BattleEndArgs { UserIsWinner = true, HasRewards = true, GoldTotal = 70, RemainingGoldCap = 100 };
        end.Chest = chest is { } type ? new ChestInfo { type = type } : null;
        change(end);
        return end;
    }

    private static string Animate(Action<SpellUpgradeAnimator> start)
    {
        if (SceneObject.FindComponent<SpellUpgradeAnimator>() is not { } animator)
            return "No card info popup open!";
        start(animator);
        return "";
    }
}
