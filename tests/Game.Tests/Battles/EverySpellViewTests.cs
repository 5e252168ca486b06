using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Game.Tests;

/// <summary>
/// Casts every card that has a view in the whole program: for the left side until it ends, and then for the right side with
/// pooled views, interrupted early. The same battle without views must have the same hash. New records are included
/// automatically.
/// </summary>
public class EverySpellViewTests
{
    private const int Shares = 4;

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Each_cards_view_is_visible_leaves_no_objects_and_does_not_change_the_battle(int share)
    {
        var faults = FreshProgram.Run(() =>
        {
            using var play = Play.StartVeteran(new PlayOptions { Pictures = false });
            var range = new SpellRange(play.Battle("Forest", "-", "idle"));
            var cards = Enum.GetValues<SpellType>().Where(HasView).Where((_, index) => index % Shares == share).ToList();
            Assert.NotEmpty(cards);
            return cards.SelectMany(card => range.Try(card, CreepOwner.LeftPlayer, seconds: 7)
                .Concat(range.Try(card, CreepOwner.RightPlayer, seconds: 1))).ToList();
        });
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    /// <summary>A mimic is never cast as itself.</summary>
    private static bool HasView(SpellType card) => card != SpellType.Illusion_09_Mimic
        && Content.Load<SpellSettings>($"GameMechanics/Spells/{card}SpellSettings") is { } record
        && record.CreateSpell()!.Name != "";

    private sealed class SpellRange : IPlayerActionScheduler
    {
        private const double TickLength = 0.05;
        private const int TargetFallsAfterTicks = 70;

        private readonly Play play;
        private readonly BattleSimulator shown = BattleMaster.Instance.Simulator!;
        private readonly BattleSimulator twin;

        public SpellRange(Play play)
        {
            this.play = play;
            play.ForbidsDeadScreens = false;
            twin = new BattleSimulator(shown.BattleData, null, this, new IViewScheduler());
            shown.BattleData.Settings!.MapSettings!.InstantiateAll(twin);
            Step();
        }

        public List<string> Try(SpellType card, CreepOwner side, double seconds)
        {
            var faults = new List<string>();
            SpellRehearsal[] both = [new(shown, side, Play.Fighters), new(twin, side, Play.Fighters)];
            Array.ForEach(both, rehearsal => rehearsal.PlaceUnits());
            Step(4);
            if (both.Select(rehearsal => rehearsal.Cast(card)).ToList()[0] is not { } spell)
                return [$"{card} of {side} is refused"];
            Step();
            var view = BattleMaster.Instance.ViewController!.GetSpellView(spell);
            var wasSeen = false;
            for (var tick = 0; tick < seconds / TickLength && view?.Data != null; tick++, Step())
            {
                wasSeen |= view.SceneObject.GetComponentsInChildren<ParticleSystem>().Exists(system => system.ParticleCount > 0);
                if (tick == TargetFallsAfterTicks)
                    Array.ForEach(both, rehearsal => rehearsal.KillTarget());
            }

            if (!wasSeen)
                faults.Add("shows nothing");
            // Spells may leave units or other spells behind, and their traces stay on the ground for some seconds.
            for (var tick = 0; tick < 200 && (tick < 20 || Leftovers().Any()); tick++, Step())
                Array.ForEach(both, rehearsal => rehearsal.Clear());
            faults.AddRange(Leftovers().Select(name => "leaves " + name));
            if (HashOf(shown) != HashOf(twin))
                faults.Add("has another hash than without views");
            return faults.ConvertAll(fault => $"{card} of {side} {fault}");
        }

        void IPlayerActionScheduler.ScheduleAction(RemoteAction action) => throw new NotSupportedException();

        void IPlayerActionScheduler.ScheduleInteraction(Interaction interaction) => throw new NotSupportedException();

        private static IEnumerable<string> Leftovers() => SceneObject.FindComponents<VfxPoolingData>()
            .Where(pooled => !pooled.IsIdle && pooled.SceneObject.GetComponent<BattleObjectView>() is null or SpellView)
            .Select(pooled => pooled.Name);

        private static int HashOf(BattleSimulator battle)
        {
            using var current = CurrentBattle.Enter(battle);
            var hashes = new HashCodeStreamWriterZl();
            hashes.Write(battle.Controller);
            return hashes.CurrentHash;
        }

        private void Step(int frames = 1)
        {
            for (var i = 0; i < frames; i++)
            {
                play.Frame(TickLength);
                while (twin.NumberOfTicksDone < shown.NumberOfTicksDone)
                    twin.Tick(new Tick(twin.CurrentGameTimeMilliseconds, true, default, [], null, null, false, null));
                // Heal the wizards, so that the battle does not end in its overtime.
                foreach (var wizard in shown.Controller.AllCreeps.Concat(twin.Controller.AllCreeps).OfType<WizardCreep>())
                    wizard.CurrentHealthPercent = 1;
            }
        }
    }
}
