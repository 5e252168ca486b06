using System.Linq;
using Gloamcraft.Client;

namespace Gloamcraft.Gui.Scenes;

public sealed class Pickers : GuiScene
{
    private NListPicker picker = null!;
    private NTimePicker time = null!;
    private int changes;

    protected override void Build(NRoot root)
    {
        var columns = Columns(root, 1f, 1f);
        changes = 0;
        picker = Add<NListPicker>(columns[0], "UIPrefabs/Common/ListPicker");
        picker.Width = 320f * Dimension.ScaledPixelScale;
        picker.DataProvider = new[] { "Forest", "Terrace", Japanese, Arabic, LongGerman, "Desert" };
        picker.Subscribe(NListPicker.SelectionChangedEvent, () => changes++);
        time = Add<NTimePicker>(columns[1], "UIPrefabs/Common/TimePicker");
        const long morning = 10 * 3600000L + 58 * 60000L;
        time.AvailableTimeslots = Enumerable.Range(0, 64).Select(minute => morning + minute * 60000L).ToList();
    }

    protected override void Act(Hand hand)
    {
        hand.Drag(picker.PickerList, 0f, -70f, 0.5);
        hand.Wait(60);
        Hand.Expect(1, picker.SelectedIndex, "the row in the middle after a drag");
        Hand.Expect("Terrace", picker.SelectedItem, "the picked item");
        Hand.Expect(1, changes, "the number of changes");
        hand.Wheel(time.HoursPicker.PickerList, -1f);
        hand.Wait(60);
        Hand.Expect(11L, time.SelectedHour / 3600000L, "the hour after a turn of the wheel");
        Hand.Expect(58, time.SelectedMinute, "the minute, kept:");
        hand.Look("turned");
    }
}
