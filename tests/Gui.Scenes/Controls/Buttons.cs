/*
 * Builds three columns of buttons: enabled ones that count clicks, disabled ones, and ones with
 * long or foreign texts. Rows of icon buttons and buttons of fixed width follow in each column.
 * `Act` presses and releases the first button, and relies on `Build` having stored it in `buttons`
 * and connected it to `clicks`.
 */
using Gloamcraft.Client;

namespace Gloamcraft.Gui.Scenes;

/// <summary>Shows buttons in every colour: enabled, disabled, and with long texts or other scripts.</summary>
public sealed class Buttons : GuiScene
{
    private static readonly string[] Kinds = ["GreenButton", "YellowButton", "BlueButton", "GreyButton", "RedButton"];

    private readonly List<ButtonZl> buttons = [];
    private int clicks;

    protected override void Build(NRoot root)
    {
        var columns = Columns(root, 1f, 1f, 1f);
        // Both fields outlive a build. Without the reset, a second build on this object would
        // leave the old buttons at the front of the list, and `Act` would press one of those.
        buttons.Clear();
        clicks = 0;
        // The texts are paired with `Kinds` by index, so there must be at least as many of them as
        // kinds.
        string[] texts = ["Battle", LongGerman, Arabic, Japanese, "Die Unabhängigkeit jetzt feierlich erklären"];
        for (var i = 0; i < Kinds.Length; i++)
        {
            // Cuts off the six letters of "Button", so "GreenButton" is labelled "Green". A kind
            // with another ending would lose part of its name.
            var button = Add<ButtonZl>(columns[0], "UIPrefabs/Common/" + Kinds[i], Kinds[i][..^6]);
            button.Subscribe(MouseEvents.OnClick, () => clicks++);
            buttons.Add(button);
            Add<ButtonZl>(columns[1], "UIPrefabs/Common/" + Kinds[i], "Disabled").Enabled = false;
            Share(Add<ButtonZl>(columns[2], "UIPrefabs/Common/" + Kinds[i], texts[i]));
        }

        AddIcons(columns[0], true, "close", "check", "plus", "minus");
        AddIcons(columns[1], false, "close", "check", "plus", "minus");
        AddIcons(columns[2], true, "left", "right", "up", "down");
        Add<ButtonZl>(columns[0], "UIPrefabs/Common/GreenButton", "Try again").Width = Pixels(130f);
        Add<ButtonZl>(columns[1], "UIPrefabs/Common/GreenButton", "Try again").Width = Pixels(200f);
        Add<ButtonZl>(columns[2], "UIPrefabs/Common/GreenButton", LongGerman).Width = Pixels(200f);
    }

    protected override void Act(Hand hand)
    {
        // Press and release are separate here, so that the state in between can be checked. The
        // click is counted once both are done, and the scale must then be back at 1.
        hand.Press(buttons[0]);
        Hand.Expect(NComponent.UIState.Down, buttons[0].CurrentUIState, "the pressed button's state");
        hand.Look("pressed");
        hand.Release();
        Hand.Expect(1, clicks, "the number of clicks");
        Hand.Expect(1f, buttons[0].Transform.LocalScale.x, "the released button's scale");
    }

    private static void AddIcons(NGroup column, bool enabled, params string[] icons)
    {
        var row = Row(column, 64f);
        foreach (var icon in icons)
        {
            // The prefab's child "Icon" has to be an `NSprite`; its sprite name is replaced by
            // "ui_icon_" and the given name, such as "ui_icon_close".
            var button = Add<ButtonZl>(row, "UIPrefabs/Common/IconButton");
            ((NSprite)button.FindChildByPath(["Icon"])!).Sprite!.SpriteName = "ui_icon_" + icon;
            button.Enabled = enabled;
        }
    }
}
