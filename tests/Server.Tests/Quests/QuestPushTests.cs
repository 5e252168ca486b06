using System.Linq;
using System.Threading;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

public sealed class QuestPushTests
{
    /// <summary>
    /// If the progress were pushed before the client has seen the battle's end, the client would add its own count to it.
    /// </summary>
    [Fact]
    public void Quest_progress_is_not_pushed_before_the_client_has_seen_the_battles_end()
    {
        var time = new SteppedTime(TestWorld.Beginning);
        using var world = new TestWorld(options => options with { BattleTime = time });
        using TestBattler ann = new(world.Server, "ann", useDatagrams: false);
        using TestBattler ben = new(world.Server, "ben", useDatagrams: false);
        void Await(Func<bool> isSo) => Assert.True(SpinWait.SpinUntil(isSo, Hang.Limit));
        world.Server.World.Transact(transaction =>
            world.Server.Battles.Begin(
                BattleType.Multiplayer, transaction.Find(ann.Id)!, default, transaction.Find(ben.Id)!, default));
        var battle = world.Server.Battles.Running.Single();
        void Tick()
        {
            time.Advance(TimeSpan.FromMilliseconds(OnlineBattle.TickSize));
            Await(() => battle.NextStep > world.Server.BattleNow);
        }

        ann.Enter();
        ben.Enter();
        Await(() => battle.Players.All(player => player.IsReady));
        ben.Surrender();
        Tick();
        Tick();
        ann.Finish(ann.Side);
        Tick();
        Await(() => ben.History().battleHistory.Count > 0);
        Tick();
        Assert.False(ben.WasPushed(Handlers.QuestStateUpdate.Code));

        ben.Finish(ann.Side);
        Tick();
        Await(() => ben.WasPushed(Handlers.QuestStateUpdate.Code));
    }

    [Fact]
    public void Quests_that_are_seen_while_an_update_is_on_its_way_are_pushed_again()
    {
        using var world = new TestWorld();
        var ann = world.Join("ann", TestClient.Home, canResume: true);
        ann.Change(player => new QuestBook(player).Push());

        ann.Ask(Handlers.QuestSeen);

        var updates = ann.Pushed<QuestState>(Handlers.QuestStateUpdate.Code);
        Assert.Equal([false, true], updates.Select(update => update.activeQuests[0].seen));
    }
}
