/*
 * Drives the XP effect without its real models: a small template supplies the bones as empty
 * objects, and a state machine supplies the animator's parameters. The test places the bones,
 * pushes out the bar and then shows the souls one after another.
 */
using System.Linq;

namespace Gloamcraft.Client.Tests;

public sealed class XpVfxTests
{
    private const string Effect = """
        <Object name="Effect">
          <StateMachine machine="Souls"/>
          <XpVfxAnimation SoulCount="3" BarHighlighStart="@A" BarHighlighFinish="@B" BarXpShimmerStart="@C"
                          BarXpShimmerFinish="@D" SoulsOrigin="@E" SoulsEnd="@F" HighlighRenderer="@Highlight"/>
          <Object name="A"/><Object name="B"/><Object name="C"/><Object name="D"/><Object name="E"/><Object name="F"/>
          <Object name="Highlight"><MeshRenderer material="Chests/Parts/Paint"/></Object>
        </Object>
        """;

    [Fact]
    public void Soul_animations_alternate_and_the_bars_highlight_has_a_minimum_length()
    {
        using var stage = new LayoutStage();
        // The effect's template refers to this machine by name, so it is added first.
        stage.Add("Souls", """
            <Machine><Parameter name="1"/><Parameter name="2"/><Parameter name="3"/><State name="Rest"/></Machine>
            """);
        var effect = stage.Host.Show(stage.Add("Effect", Effect)).GetComponent<XpVfxAnimation>()!;

        effect.SetupBones(Vector3.Zero, new Vector3(10, 0, 0), new Vector3(20, 0, 0), new Vector3(15, 5, 0), 0.5f);
        effect.PushOutBar(1);
        // The highlight's start stops at 19, one unit short of the point at 20, so some length
        // remains.
        Assert.Equal((19, 15), (MathF.Round(effect.BarHighlighStart.Position.x), MathF.Round(effect.SoulsEnd.Position.x)));
        Assert.Equal(1, effect.SoulsOrigin.Right.y, 3);
        for (var shown = 1; shown <= 3; shown++)
        {
            effect.ShowSoul();
            // Each call must switch on one more parameter. Only the number is compared, so the
            // order in which they are chosen is free.
            Assert.Equal(shown, ((string[])["1", "2", "3"]).Count(effect.Animator.GetBool));
        }
    }
}
