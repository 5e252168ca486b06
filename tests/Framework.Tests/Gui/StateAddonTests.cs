/*
 * Checks that state addons change alpha, position, scale and sprite when the UI state of their
 * component changes. Each test builds a small object from markup on the stage, sets a state and
 * reads the resulting appearance. Changes are immediate unless the addon is animated, in which
 * case frames must be stepped before reading.
 */
using UIState = Gloamcraft.Framework.NComponent.UIState;

namespace Gloamcraft.Framework.Tests;

public sealed class StateAddonTests : IDisposable
{
    private readonly LayoutStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void State_addons_change_the_appearance_with_the_state()
    {
        var button = stage.Show("""
            <Object><NGroup width="100" height="50"/><UISprite atlasName="GeneralAtlas" mSpriteName="ui_panel"/>
              <AlphaStateAddon/><PositionStateAddon><overOffset x="0" y="-5"/></PositionStateAddon>
              <CustomScaleStateAddon/><SpriteNameStateAddon downSpriteName="ui_popup"/></Object>
            """);
        // State offsets are relative to this position: Over has y = -5, so 30 becomes 25, and
        // returning to Normal must give exactly 30 again.
        button.MoveTo(20f, 30f);
        Assert.Equal((1f, 20f, 30f, 1f), Show(UIState.Normal));
        Assert.Equal((1f, 20f, 25f, 1f), Show(UIState.Over));
        Assert.Equal((0.4f, 20f, 30f, 1f), Show(UIState.Disabled));
        Assert.Equal((0.4f, 20f, 30f, 1f), Show(UIState.Dragged));
        var (_, x, y, scale) = Show(UIState.Down);
        // Scaling to 0.96 keeps the centre in place: 100 x 50 shrinks by 4 and 2, so the corner
        // moves by half of that, from (20, 30) to (22, 31).
        Assert.Equal((22f, 31f, 0.96f), (MathF.Round(x), MathF.Round(y), scale));
        Assert.Equal((1f, 20f, 30f, 1f), Show(UIState.Normal));

        (float, float, float, float) Show(UIState state)
        {
            button.CurrentUIState = state;
            return (button.Alpha, button.X, button.Y, button.Transform.LocalScale.x);
        }
    }

    [Fact]
    public void Missing_sprite_names_of_a_state_addon_are_taken_from_the_sprite()
    {
        var sprite = stage.Show("""
            <Object><NGroup/><UISprite atlasName="GeneralAtlas" mSpriteName="ui_panel"/><SpriteNameStateAddon/></Object>
            """).Sprite!;
        // The addon names no sprites in the markup, so applying it must not blank the sprite.
        Assert.Equal("ui_panel", sprite.SpriteName);
    }

    [Fact]
    public void Addon_can_act_like_another_state_and_animate_the_change()
    {
        var group = stage.Show(
            """<Object><NGroup/><AlphaStateAddon downAlpha="0.5" animated="true" animationDuration="0.2"/></Object>""");
        var addon = group.GetComponent<AlphaStateAddon>()!;
        addon.ActLikeInState(UIState.Down);
        stage.Host.Step(0.1);
        // Halfway through the 0.2 seconds, alpha lies strictly between 1 and the target 0.5.
        Assert.InRange(group.Alpha, 0.51f, 0.99f);
        stage.Host.Step(0.1, 2);
        // While the addon acts like Down, a real state change has no effect on alpha. DontAct then
        // makes it follow the current state, Disabled, with 0.4.
        group.CurrentUIState = UIState.Disabled;
        stage.Host.Step(0.1, 3);
        Assert.Equal(0.5f, group.Alpha);
        addon.DontAct();
        stage.Host.Step(0.1, 3);
        Assert.Equal(0.4f, group.Alpha);
    }
}
