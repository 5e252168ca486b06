using Gloamcraft.Client;
using static Gloamcraft.Game.Tests.BattlePlay;

namespace Gloamcraft.Game.Tests;

/// <summary>A line that is down for up to twenty seconds is nobody's business.</summary>
public sealed class BrokenLineTests
{
    private static readonly PlayOptions WeakLine = new() { Pictures = false, HasWeakLine = true };

    [Theory]
    [InlineData(2, true)]
    [InlineData(20, true)]
    [InlineData(20, false)]
    public void What_is_asked_around_a_break_happens_once_without_a_word(double seconds, bool isNoticed) => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(WeakLine);
        var (wallet, login) = (WalletModel.Instance, LoginModel.Instance.Secret);
        var (gold, gems) = (wallet.SoftCurrency.Amount, wallet.HardCurrency.Amount);
        var pack = ShopModel.Instance.GetGoldOffers()[0];

        ShopModel.Instance.BuyGoldOffer(pack);
        play.TakeLineDown(isNoticed).Step(1);
        ShopModel.Instance.BuyGoldOffer(pack);
        play.Step(seconds - 1).BringLineBack()
            .Until(() => wallet.SoftCurrency.Amount >= gold + 2 * pack.GoldAmount, "both purchases").Settle();

        Assert.Equal(
            (gold + 2 * pack.GoldAmount, gems - 2 * pack.PriceInGems, login, false),
            (wallet.SoftCurrency.Amount, wallet.HardCurrency.Amount, LoginModel.Instance.Secret,
                PopupManager.Instance.IsAnyPopupOpened));
        play.TakeStock();
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_battle_waits_for_its_line_and_catches_up(bool isNoticed) => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(WeakLine).DisarmBots().Tap("Battle").Fight(8);
        var battle = Master.Simulator!;
        var ticks = battle.NumberOfTicksDone;

        play.TakeLineDown(isNoticed).Fight(20).BringLineBack().Fight(8);
        Assert.Same(battle, Master.Simulator);
        Assert.True(battle.NumberOfTicksDone > ticks + 20 * 26, $"Only {battle.NumberOfTicksDone - ticks} ticks have run.");

        play.Fight().LeaveThrough("Victory!");
        var result = play.LastResult!;
        Assert.Equal(result.Winner, play.RecordingOf(result.BattleId).battleHistoryInfo!.winner);
    });
}
