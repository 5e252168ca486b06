using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Game.Tests;

/// <summary>Steps that the tests of the hand and of the battle's GUI share.</summary>
internal static class HandPlay
{
    public static WizardPlayer User => BattleMaster.Instance.UserPlayer!;

    public static WizardPlayer Opponent => BattleMaster.Instance.OpponentPlayer!;

    public static BattleSpellcastingController Casting => BattleSpellcastingController.Instance!;

    public static CardInHandList Hand => Casting.CardInHandList;

    public static string? Toast => BattleToaster.Instance!.CurrentToast;

    /// <summary>The only unit on the field.</summary>
    public static MinionView Unit =>
        SceneObject.FindComponents<MinionView>().Single(view => view is { IsPreview: false, Creep: not null });

    /// <summary>Starts a practice with these cards in this order, and waits until the hand no longer moves.</summary>
    public static Play Begin(string cards = "-", string botCards = "idle", int width = Screen.DefaultWidth) =>
        Play.StartVeteran(new PlayOptions { Pictures = false, Width = width }).Battle("Forest", cards, botCards)
            .Until(() => Casting.BattleDeckEntry!.DraggingIsEnabled, "the hand").Step(1);

    public static T The<T>()
        where T : class => SceneObject.FindComponents<T>().Single();

    public static Vector2 Slot(int index) => VisibleGui.MiddleOf(Hand.Cards[index]);

    /// <summary>Converts a point on the ground to the screen.</summary>
    public static Vector2 Ground(float x, float z) => BattleCameraController.Camera3D!.WorldToNScreen(new Vector3(x, 0, z));

    public static void FillMana(this WizardPlayer wizard)
    {
        wizard.ManaTimer.MaxMana = 12;
        wizard.Mana = 12;
    }

    /// <summary>
    /// Checks that the visible and usable cards are those in the hand, except cards that are still moving, and that each is in
    /// its own place.
    /// </summary>
    public static void AssertRowShowsTheHand()
    {
        var expected = User.CardsInHand.Cards.ToList();
        foreach (var scheduled in Hand.Cards.Where(slot => slot.IsScheduled))
            Assert.True(expected.Remove(scheduled.Card!));
        var usable = Hand.Cards.Where(slot => slot is { Visible: true, Enabled: true }).ToList();
        Assert.Equal(expected.Select(card => card.Index).Order(), usable.Select(slot => slot.Card!.Index).Order());
        Assert.Equal(Hand.Cards.Take(expected.Count), usable);
    }

    /// <summary>Checks that the card is complete and in its slot.</summary>
    public static void AssertRests(CardInHandRenderer slot)
    {
        Assert.InRange(slot.CardHolder.GlobalAlpha, 0.99f, 1f);
        Assert.InRange((VisibleGui.MiddleOf(slot.CardHolder) - VisibleGui.MiddleOf(slot)).Length, 0f, 2f);
        Assert.False(slot.Selected);
    }
}
