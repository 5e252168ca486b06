/*
 * Builds two text pickers and two time pickers, one of them without any free time. `Act` drags the
 * first text picker by a row and turns the hour wheel of the first time picker, then checks the
 * selections and the number of change events.
 */
using System.Linq;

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
        picker = Texts(columns[0], 300f, "Forest", "Terrace", Japanese, Arabic, LongGerman, "Desert");
        picker.Subscribe(NListPicker.SelectionChangedEvent, () => changes++);
        Texts(columns[0], 300f, LongGerman, "Die Unabhängigkeit feierlich erklären", Japanese);
        time = Add<NTimePicker>(columns[1], "UIPrefabs/Common/TimePicker");
        time.Resize(Pixels(420f), Pixels(300f));
        const long morning = 10 * 3600000L + 58 * 60000L;
        // Times are in milliseconds. The 300 slots lie a minute apart and run from 10:58 to 15:57,
        // so the first hour offers just the minutes 58 and 59.
        time.AvailableTimeslots = Enumerable.Range(0, 300).Select(minute => morning + minute * 60000L).ToList();
        var nothingFree = Add<NTimePicker>(columns[1], "UIPrefabs/Common/TimePicker");
        nothingFree.Resize(Pixels(420f), Pixels(300f));
        nothingFree.AvailableTimeslots = [];
    }

    protected override void Act(Hand hand)
    {
        hand.Drag(picker.PickerList, 0f, -110f, 0.5);
        hand.Wait(60);
        Hand.Expect(1, picker.SelectedIndex, "the row in the middle after a drag");
        Hand.Expect("Terrace", picker.SelectedItem, "the picked item");
        // A drag has to report one change when it settles, not several on its way.
        Hand.Expect(1, changes, "the number of changes");
        hand.Wheel(time.HoursPicker.PickerList, -1f);
        hand.Wait(60);
        // `SelectedHour` is in milliseconds, hence the division, whereas `SelectedMinute` is a
        // plain number. Minute 58 exists in the hours 10 to 14 but not in 15, so the turn must not
        // lead that far.
        Hand.Expect(time.SelectedHour / 3600000L > 10L, "a turn of the wheel leads to a later hour");
        Hand.Expect(58, time.SelectedMinute, "the minute, kept:");
        hand.Look("turned");
    }

    private static NListPicker Texts(NGroup parent, float height, params string[] texts)
    {
        var added = Add<NListPicker>(parent, "UIPrefabs/Common/ListPicker");
        added.Resize(Pixels(420f), Pixels(height));
        added.DataProvider = texts;
        return added;
    }
}
