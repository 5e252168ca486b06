using Gloamcraft.Battle;
using static Gloamcraft.Game.Tests.BattlePlay;

namespace Gloamcraft.Game.Tests;

public sealed class UnitCardTests
{
    [Fact]
    public void Pointing_at_a_unit_shows_its_active_spells() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Wait("Battle").Battle("Forest", "Meteor", "idle").Step(6);

        play.Cast("Freeze").Point().Wait("Shield Bearer").Wait("Frozen: can do nothing.").Step(4).Gone("Frozen: can do nothing.");
        play.Aim(SpellType.Meteor).Gone("Shield Bearer").Release();
    });

    [Fact]
    public void Pointing_at_a_unit_shows_its_active_spells_in_a_replay_too() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Tap("Battle").Fight(40);
        Master.Surrender();

        play.LeaveThrough("Defeat").Replay().Step(5).Cast("Freeze").Point().Wait("Frozen: can do nothing.");
    });
}
