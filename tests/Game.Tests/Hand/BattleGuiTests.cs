using System.Globalization;
using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using static Gloamcraft.Game.Tests.HandPlay;

namespace Gloamcraft.Game.Tests;

public class BattleGuiTests
{
    [Fact]
    public void Hand_and_health_bars_are_updated_until_overtime() => FreshProgram.Run(() =>
    {
        using var play = Begin(botCards: "-");
        var bars = SceneObject.FindComponents<WizardHealthBar>();
        var backs = The<OpponentCardPreviewController>();
        var overtime = User.Controller!.OvertimeModel;
        play.Framed += () =>
        {
            AssertRowShowsTheHand();
            Assert.Equal(Opponent.CardsInHand.Cards.Count, backs.Cards.Count);
            foreach (var bar in bars)
            {
                if (!overtime.IsInOvertime && bar.Wizard!.MyWizard is { CurrentHealthPercent: var share } wizard && share < 0.5f)
                    wizard.Heal(5000, User.MyWizard);
            }
        };

        play.Fight((float)overtime.TimeTillOvertime - 62);
        Assert.False(play.Sees("Countdown"));
        play.Wait("Countdown");
        Assert.InRange(int.Parse(play.Read("Countdown/Seconds"), CultureInfo.InvariantCulture), 58, 59);

        play.Fight(40).Wait("Both wizards lose health until one falls.");
        var notice = The<OvertimeStartedIndicator>().FindChildByPath(["Notice"])!;
        Assert.True(VisibleGui.PointIn(notice, 0.5f, 0f).y > Ground(0, -2).y, "The notice covers those who fight.");
        play.Gone("Countdown").Gone("Overtime");
        BattleMaster.Instance.Pause();
        play.Step(0.2);
        Assert.Equal([User, Opponent], bars.OrderBy(bar => VisibleGui.MiddleOf(bar).x).Select(bar => bar.Wizard));
        Assert.All(bars, bar => Assert.Equal(
            MathNFloat.ToInt(bar.Wizard!.MyWizard!.CurrentHealth).ToString("N0", CultureInfo.InvariantCulture),
            bar.HealthLabel!.Label!.Text));
        Assert.All(bars, bar => Assert.Equal(
            MathNFloat.ToInt(bar.Wizard!.MyWizard!.CurrentHealthPercent * 100) + "%", bar.ShareLabel!.Label!.Text));
        Assert.Equal(User.DisplayedMana,
            int.Parse(Count().Sprite!.SpriteName!["ui_manaIcon_big_num".Length..], CultureInfo.InvariantCulture));

        static NComponent Count() => The<ManaController>().MyComponent.FindChildByPath(["ManaDrop", "Count"])!;
    });

    [Fact]
    public void Timer_does_not_cover_the_opponents_cards_on_a_narrow_screen() => FreshProgram.Run(() =>
    {
        using var play = Begin(width: 1200);
        var back = The<OpponentCardPreviewController>().Cards[0];
        Assert.True(VisibleGui.PointIn(The<OvertimeCountdownTimer>().Parent!, 0, 0).y > VisibleGui.PointIn(back, 0, 1).y);
    });

    [Fact]
    public void Damage_is_shown_on_health_bars() => FreshProgram.Run(() =>
    {
        using var play = Begin("SpawnUnit_Warrior");
        User.FillMana();
        play.Drag(Slot(0), Ground(0, 0)).Step(2);
        var unit = Unit;
        var bar = Unit.HealthBar!;
        Assert.Equal(0f, bar.Width);
        unit.Creep!.TakeDamage(Opponent.MyWizard, 10, null);
        play.Step(0.5);
        Assert.True(bar.Width > 30f && bar.GlobalVisible);
        Assert.InRange(Ground(unit.Transform.Position.x, 0).y - VisibleGui.MiddleOf(bar).y, 40f, 160f);

        var wizard = User.MyWizard!;
        var health = wizard.CurrentHealth;
        wizard.TakeDamage(Opponent.MyWizard, health * 0.75f, null);
        play.Wait("Hit/Light").Wait("LowHealth/Light").Gone("Hit/Light");
        wizard.Heal(health / 2, User.MyWizard);
        play.Step(0.1);
        Assert.False(play.Sees("Hit/Light"));
        play.Gone("LowHealth/Light");
    });

    [Fact]
    public void Health_bars_are_hidden_during_a_meteor() => FreshProgram.Run(() =>
    {
        using var play = Begin().Cast("Meteor");
        var struck = SceneObject.FindComponents<MinionView>()
            .Single(unit => unit.Creep is { IsActive: true, Type: UnitType.ShieldBearer });
        var health = struck.Creep!.CurrentHealth;
        Assert.NotEqual(0, BarsAround());
        play.Until(() => struck.Creep.CurrentHealth < health, "the meteor").Step(0.1);
        Assert.Equal(0, BarsAround());
        play.Step(1.5);
        Assert.NotEqual(0, BarsAround());

        int BarsAround() => SceneObject.FindComponents<MinionView>().Count(unit => unit.HealthBar is { GlobalVisible: true }
            && (unit.Transform.Position - struck.Transform.Position).Length < 1.5f);
    });

    [Theory]
    [InlineData(-5f, 0)]
    [InlineData(0f, 0)]
    [InlineData(0.4f, 1)]
    [InlineData(99.6f, 100)]
    public void Health_of_a_living_wizard_is_never_shown_as_zero(float health, int shown) =>
        Assert.Equal(shown, WizardHealthBar.DisplayedHealth(health));
}
