using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using static Gloamcraft.Client.HintController;

namespace Gloamcraft.Game.Tests;

public class PointingHintTests
{
    private static readonly Vector2 Target = new(700, 400);

    [Fact]
    public void Hint_arrows_touch_their_target_and_the_text_fits() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        var words = string.Concat(Enumerable.Repeat("Some words to wrap. ", 6));
        Func<HintRendererWithTitle>[] hints =
        [
            () => PointDownHint.Show("Title", words, Target, HorizontalAlignment.Left),
            () => PointDownHint.Show(null, words, Target, HorizontalAlignment.Right),
            () => PointUpHint.Show("Title", words, Target),
            () => PointUpHint.Show(null, words, Target, PointUpHint.TemplatePathNoTitle),
            () => PointLeftHint.Show("Title", words, Target),
            () => PointRightHint.Show("Title", "Short", Target),
        ];
        foreach (var show in hints)
        {
            var hint = show();
            play.Step(0.5);
            Assert.InRange((VisibleGui.MiddleOf(hint.FindChildByPath(["Edge", "Arrow"])!) - Target).Length, 9f, 11f);
            Assert.InRange(hint.DescriptionLabel!.Y + hint.DescriptionLabel.Height, 20f, hint.Height - 10f);
            Assert.Same(hint, Assert.Single(SceneObject.FindComponents<HintRenderer>()));
        }
    });

    [Fact]
    public void Each_hint_closes_by_its_rule_and_leaves_no_click_blocker() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        var below = GuiUtil.InstantiateNComponent<NComponent>(TopLayersManager.Instance.GetLayerHolder(100), "Below");
        below.Clickable = true;
        below.Width = 300;
        below.Height = 300;
        var taps = 0;
        below.Subscribe(MouseEvents.OnClick, () => taps++);

        (CloseStrategy Rule, bool ByDrag, bool ByTap, int Taps)[] cases =
        [
            (CloseStrategy.OnDisablerClicked, false, true, 0),
            (CloseStrategy.Custom, false, false, 1),
            (CloseStrategy.AnyClick, false, true, 1),
            (CloseStrategy.AnyClickOrDrag, true, true, 1),
        ];
        foreach (var expected in cases)
        {
            taps = 0;
            var hint = PointDownHint.Show(null, "Words", Target, expected.Rule, 0f);
            play.Step(1).Press(new Vector2(100, 100)).Move(new Vector2(160, 100));
            var byDrag = hint.IsClosed;
            play.Release();
            Assert.Equal(expected, (expected.Rule, byDrag, hint.IsClosed, taps));
        }

        // A popup that opens without a click must not be covered.
        var covering = PointDownHint.Show(null, "Words", Target, CloseStrategy.AnyClick, 0f);
        play.Step(0.1).Back().Wait("AlertPopup");
        Assert.True(covering.IsClosed);
        play.Back();

        taps = 0;
        PointDownHint.Show(null, "Words", Target, CloseStrategy.OnDisablerClicked, 1f);
        play.Step(1.2).Tap(new Vector2(100, 100));
        Assert.Equal(1, taps);
        Assert.Null(HintController.Instance.TopHint);
    });

    [Fact]
    public void Hint_closes_with_its_popup() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Tap("Navigation/Guilds").Tap("Create a guild").Tap("Form/TypeInfo");
        var hint = HintController.Instance.TopHint!;

        play.Step(0.5).Back().Gone("CreateGuildPopup");

        Assert.True(hint.IsClosed);
    });
}
