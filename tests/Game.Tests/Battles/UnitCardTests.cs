using Gloamcraft.Battle;
using static Gloamcraft.Game.Tests.BattlePlay;

namespace Gloamcraft.Game.Tests;

public sealed class UnitCardTests
{
    [Fact]
    public void Who_points_at_a_unit_learns_what_works_on_it() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Wait("Battle").Battle("Forest", "Meteor", "idle").Step(6);

        play.Cast("Freeze").Point().Wait("Shield Bearer").Wait("Frozen: can do nothing.").Step(4).Gone("Frozen: can do nothing.");
        play.Aim(SpellType.Meteor).Gone("Shield Bearer").Release();
    });

    [Fact]
    public void A_replay_tells_it_too() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Tap("Battle").Fight(40);
        Master.Surrender();

        play.LeaveThrough("Defeat").Replay().Step(5).Cast("Freeze").Point().Wait("Frozen: can do nothing.");
    });
}
