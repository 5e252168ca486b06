using System.Linq;
using System.Threading.Tasks;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

public sealed class UpgradeTests : IDisposable
{
    private const int Arrows = (int)SpellType.Spell_Arrows, Archer = (int)SpellType.SpawnUnit_Archer;
    private const int Gold = 50, Gems = 5, Experience = 5;

    private readonly TestWorld world = new();
    private readonly TestPlayer ann;

    public UpgradeTests()
    {
        ann = world.Join("ann");
        ann.Change(player =>
        {
            player.Wallet.softCurrency = Gold;
            player.Wallet.hardCurrency = Gems;
        });
        ann.Change(player => player.State.cards.ForEach(card => card.count = 20));
    }

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(Arrows, CurrencyType.Soft, Gold, true)]
    [InlineData(Arrows, CurrencyType.Hard, Gems, true)]
    [InlineData(Arrows, CurrencyType.Soft, Gold - 1, false)]
    [InlineData(Arrows, CurrencyType.Soft, Gems, false)]
    [InlineData(Arrows, CurrencyType.Hard, -Gems, false)]
    [InlineData(Arrows, CurrencyType.RealMoney, 0, false)]
    [InlineData((int)SpellType.Meteor, CurrencyType.Soft, Gold, false)]
    [InlineData(Archer, CurrencyType.Soft, 0, false)] // The step takes an item that the request does not name.
    public void Upgrade_needs_an_owned_card_and_the_exact_price(int card, CurrencyType currency, int price, bool isSold)
    {
        var experience = ann.State.userInfo!.experience;
        Assert.Equal(isSold, Upgrade(ann, card, currency, price));
        var state = ann.State;
        var wallet = ann.Wallet;
        Assert.Equal(Gold + Gems - (isSold ? price : 0), wallet.softCurrency + wallet.hardCurrency);
        Assert.Equal(isSold ? (1, experience + Experience) : (0, experience),
            (state.cards.Sum(card => card.level + card.subLevel), state.userInfo!.experience));
    }

    [Fact]
    public async Task Simultaneous_upgrades_cannot_spend_the_same_gold_twice()
    {
        const int LavaRift = (int)SpellType.LavaRift;
        var sold = await Task.WhenAll(new[] { Arrows, LavaRift }.Select(card => Task.Run(() =>
        {
            try
            {
                using var login = new TestPlayer(world, "ann");
                return Upgrade(login, card, CurrencyType.Soft, Gold);
            }
            catch (Exception)
            {
                // The second login has ended this session.
                return false;
            }
        })));
        Assert.InRange(sold.Count(isSold => isSold), 0, 1);
        Assert.Equal(Gold, ann.Wallet.softCurrency + Gold * ann.State.cards.Sum(card => card.level));
    }

    [Fact]
    public void Extra_experience_of_a_VIP_is_added_once_at_the_next_login()
    {
        ann.Change(player => player.State.vipInfo = new VipInfo { isActive = true, expiresAt = player.Now + UnixTime.Day });
        var before = ann.State.userInfo!.experience;
        Upgrade(ann, Arrows, CurrencyType.Soft, Gold);
        Assert.Equal(before + Experience, ann.State.userInfo!.experience);
        foreach (var login in new[] { world.Join("ann").Login, world.Join("ann").Login })
            Assert.Equal((before + Experience + 2, 2), (login.userInfo!.experience, login.vipInfo!.xpSurplus));
    }

    [Fact]
    public void Public_profile_shows_current_card_levels()
    {
        Upgrade(ann, Arrows, CurrencyType.Soft, Gold);
        var ben = world.Join("ben");
        var deck = ben.Ask(Handlers.GetUserProfile, new() { userId = ann.Id }).userInfo!.activeWizard!.cards;
        Assert.Equal([Arrows], deck.Where(card => card.level == 1).Select(card => card.spellType).Distinct());
        Assert.Null(ben.Ask(Handlers.GetUserProfile, new() { userId = -1 }).userInfo);
    }

    private static bool Upgrade(TestPlayer player, int card, CurrencyType currency, int price) => player.Ask<UpgradeCardResponse>(
        MessageCodeZL.UPGRADE_CARD, new UpgradeCardRequest { spell = card, currency = currency, expectedPrice = price })
        .status == SimpleStatus.Success;
}
