using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

public sealed class CheatTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Cheats_work_only_if_the_server_allows_them(bool isAllowed)
    {
        using var world = new TestWorld(options => options with { AllowsCheats = isAllowed, MakesVeterans = true });
        var ann = world.Join("ann");
        var gems = ann.Wallet.hardCurrency;
        var rating = ann.State.userInfo!.rating;
        var level = LevelOfMeteor();

        var purchase = new CurrencyTransaction { hardCurrency = 50, reason = new() { type = ReasonType.OnlineBattle } };
        ann.Ask<ProcessTransactionResponse>(MessageCodeZL.PROCESS_TRANSACTION, purchase);
        ann.Ask<GiveMeOrbsResponse>(MessageCodeZL.GIVE_ME_FREE_ORBS, new GiveMeOrbsRequest { rating = 30 });
        ann.Ask<GiveMeSpellResponse>(MessageCodeZL.GIVE_ME_SPELL_EXPLOIT, new GiveMeSpellRequest
        {
            autoLevelUp = true,
            cardsToGive = { new() { spellType = (int)SpellType.Meteor, count = 5000 } },
        });

        Assert.Equal(
            isAllowed ? (gems + 50, rating + 30) : (gems, rating), (ann.Wallet.hardCurrency, ann.State.userInfo!.rating));
        Assert.Equal(isAllowed, LevelOfMeteor() > level);

        int LevelOfMeteor() => ann.Read(player => player.Card((int)SpellType.Meteor)?.level ?? 0);
    }

    [Fact]
    public void Login_after_deleting_the_account_creates_a_new_one()
    {
        using var world = new TestWorld();
        var ann = world.Join("ann");
        Assert.Equal(SimpleStatus.Success, ann.Ask(Handlers.SuicideUser).status);
        world.Pass(TimeSpan.FromMinutes(1));
        Assert.Null(world.Server.World.Transact(transaction => transaction.Find(ann.Id)));
        Assert.NotEqual(ann.Id, world.Join("ann").Id);
    }
}
