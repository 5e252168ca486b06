using Gloamcraft.Client;

namespace Gloamcraft.Gui.Scenes;

public sealed class Toggles : GuiScene
{
    private NCheckBox box = null!;
    private ToggleButton toggle = null!;

    protected override void Build(NRoot root)
    {
        var columns = Columns(root, 1f, 1f);
        box = Share(Add<NCheckBox>(columns[0], "UIPrefabs/Common/CheckBox", "Show hints"));
        Share(Add<NCheckBox>(columns[0], "UIPrefabs/Common/CheckBox", LongGerman)).IsChecked = true;
        Share(Add<NCheckBox>(columns[0], "UIPrefabs/Common/CheckBox", Arabic)).IsChecked = true;
        Share(Add<NCheckBox>(columns[0], "UIPrefabs/Common/CheckBox", Japanese));
        Share(Add<NCheckBox>(columns[0], "UIPrefabs/Common/CheckBox", "Disabled")).Enabled = false;
        toggle = Add<ToggleButton>(columns[1], "UIPrefabs/Common/ToggleButton");
        Add<ToggleButton>(columns[1], "UIPrefabs/Common/ToggleButton").ManualButtonToggle(true);
        // Made by code alone.
        GuiUtil.InstantiateNComponent<NCheckBox>(columns[1], NCheckBox.CheckBoxName);
    }

    protected override void Act(Hand hand)
    {
        hand.Tap(box);
        Hand.Expect(box.IsChecked, "a tap checks the box");
        hand.Tap(toggle.FindChildByPath(["Track"])!);
        Hand.Expect(toggle.ButtonTurnOn, "a tap turns the switch on");
        hand.Look("tapped");
    }
}
