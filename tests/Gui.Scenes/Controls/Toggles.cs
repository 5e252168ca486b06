/*
 * Shows check boxes and switches in both states, enabled and disabled, with long and non-Latin
 * texts. Build makes them through Box and Switch and keeps the first of each, which both start as
 * off. Act taps these two once and expects them to be on, so their starting state must stay false.
 */
namespace Gloamcraft.Gui.Scenes;

public sealed class Toggles : GuiScene
{
    private NCheckBox box = null!;
    private ToggleButton toggle = null!;

    protected override void Build(NRoot root)
    {
        var columns = Columns(root, 1f, 1f);
        box = Box(columns[0], "Show hints", false);
        Box(columns[0], LongGerman, true);
        Box(columns[0], "Unabhängigkeitserklärungen und ähnliche Feierlichkeiten bitte nicht mehr anzeigen", false);
        Box(columns[0], Arabic, true);
        Box(columns[0], Japanese, false);
        Box(columns[0], "Disabled", false).Enabled = false;
        Box(columns[0], "Disabled, checked", true).Enabled = false;
        toggle = Switch(columns[1], false);
        Switch(columns[1], true);
        Switch(columns[1], false).Enabled = false;
        Switch(columns[1], true).Enabled = false;
        // This one is created by code, without a template.
        GuiUtil.InstantiateNComponent<NCheckBox>(columns[1], NCheckBox.CheckBoxName);
    }

    protected override void Act(Hand hand)
    {
        hand.Tap(box);
        Hand.Expect(box.IsChecked, "a tap checks the box");
        // Aims at the middle of the track inside the switch, not at the middle of the whole
        // component.
        hand.Tap(toggle.FindChildByPath(["Track"])!);
        Hand.Expect(toggle.ButtonTurnOn, "a tap turns the switch on");
        hand.Look("tapped");
    }

    private static NCheckBox Box(NGroup parent, string text, bool isChecked)
    {
        var box = Share(Add<NCheckBox>(parent, "UIPrefabs/Common/CheckBox", text));
        box.IsChecked = isChecked;
        return box;
    }

    /// <summary>
    /// Sets the state by code before the caller disables the switch, so a disabled one can also be
    /// shown as on.
    /// </summary>
    private static ToggleButton Switch(NGroup parent, bool isOn)
    {
        var added = Add<ToggleButton>(parent, "UIPrefabs/Common/ToggleButton");
        added.ManualButtonToggle(isOn);
        return added;
    }
}
