/*
 * Draws a gallery of the GUI's sprites in a hidden window and saves it as a picture. It covers a
 * popup with its buttons, bars and tabs, a set of common sprites, a partly filled sprite and a
 * clipped group. The test passes when nothing has been logged along the way.
 */
using Gloamcraft.Platform;

namespace Gloamcraft.Client.Tests;

/// <summary>Widgets, panels and draw calls together.</summary>
public sealed class GuiDrawingTests
{
    [Fact]
    public void Look()
    {
        using var stage = new GuiStage(HostMode.Hidden);
        var popup = stage.Add<NGroup>(null, 60, 60, 700, 480);
        // The last number orders the sprites: the popup at -10 lies behind the panel at -5, and
        // both lie behind the sprites that give none.
        stage.AddSprite("ui_popup", popup, 0, 0, 700, 480, -10);
        stage.AddSprite("ui_panel", popup, 30, 90, 300, 200, -5);
        stage.AddSprite("ui_inputField_normal", popup, 30, 310, 300, 56);
        stage.AddSprite("ui_inputField_active", popup, 30, 380, 300, 56);
        string[] buttons = ["ui_btn_green_reg", "ui_btn_yellow_regular", "ui_btn_blue_regular", "ui_btn_gray_reg", "ui_btn_red_reg", "ui_btn_yellow_disabled"];
        // Two columns 160 apart and rows 90 apart: button 3 is at x = 370 + 160 = 530 and y = 90 +
        // 90 = 180.
        for (var i = 0; i < buttons.Length; i++)
            stage.AddSprite(buttons[i], popup, 370 + i % 2 * 160, 90 + i / 2 * 90, 150, 72);
        for (var i = 0; i < 4; i++)
        {
            stage.AddSprite("ui_bar_trough", popup, 370, 370 + i * 26, 310, 22, 1);
            // The fill leaves a border of 3 on each side of its trough, so its full width is 310 -
            // 6 = 304. The four bars show 76, 152, 228 and 304.
            stage.AddSprite(new[] { "ui_bar_fill_green", "ui_bar_fill_blue", "ui_bar_fill_red", "ui_bar_fill_yellow" }[i], popup, 373, 373 + i * 26, 304 * (i + 1) / 4f, 16, 2);
        }
        stage.AddSprite("ui_tabs_btn_active_reg", popup, 40, 20, 130, 60);
        stage.AddSprite("ui_tabs_btn_inactive_reg", popup, 180, 20, 130, 60);
        stage.AddSprite("ui_settings_on_button", popup, 370, 20, 96, 48).SpriteType = UIImageWidget.Type.Simple;
        stage.AddSprite("ui_settings_off_button", popup, 480, 20, 96, 48).SpriteType = UIImageWidget.Type.Simple;
        stage.AddSprite("ui_ntf_badge", popup, 600, 20, 40, 40);
        string[] common = ["default", "Smooth", "Dark", "X", "TextFieldBackground", "Flat Outline", "Beveled Outline", "White1x1"];
        for (var i = 0; i < common.Length; i++)
            stage.AddSprite(common[i], null, 800 + i % 4 * 130, 60 + i / 4 * 100, 110, 80);
        var radial = stage.AddSprite("Smooth", null, 800, 300, 100, 100);
        radial.SpriteType = UIImageWidget.Type.Filled;
        radial.fillAmount = 0.7f;
        radial.Color = new Color32(0x4C, 0x8C, 0xB5);
        var clip = stage.Add<NGroup>(null, 950, 300, 200, 200);
        // The group gets its panel first, because clipping is a property of the PanelAddon.
        GuiUtil.SetPanel(clip, 3);
        clip.PanelAddon!.ClippingType = UIDrawCall.Clipping.AlphaClip;
        // The nine buttons span -40 to 255 across and -30 to 230 down, so they cross all four
        // edges of the 200 by 200 group.
        for (var i = 0; i < 9; i++)
            stage.AddSprite("ui_btn_green_reg", clip, -40 + i % 3 * 100, -30 + i / 3 * 90, 95, 80);
        stage.Step();
        stage.Step();
        stage.Save("/tmp/gui.png");
        Assert.Empty(stage.Logged);
    }
}
