/*
 * Splits a range of time slots into hours and minutes and shows them in two NListPicker wheels.
 * Assigning AvailableTimeslots generates the minutes between the first and the last slot, groups
 * them in hoursDictionary and fills both wheels. A change of hour replaces the rows of the minutes
 * wheel, and a change in either wheel leads to ValidateSelection, which adds hour and minute and
 * raises ValidationEvent. The wheels can stand on a minute that isn't among the slots, and
 * listeners learn this from IsValid.
 */
using System.Collections;
using System.Globalization;
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>
/// Selects a time slot by hour and minute, and says whether the selected time is available. Times are in milliseconds.
/// </summary>
public class NTimePicker : NGroup
{
    private const long Minute = 60000;

    public const string HoursPickerName = "Hours Picker";
    public const string MinutesPickerName = "Minutes Picker";

    public static readonly EventType ValidationEvent = EventManager.CreateEventType("TimePickerValidationEvent");

    /// <summary>The minutes of an hour that is completely covered by the slots.</summary>
    private static readonly List<int> MinutesInHourData = Enumerable.Range(0, 60).ToList();

    /// <summary>
    /// Maps the start of each hour to its selectable minutes. Hours between the first and the last
    /// share MinutesInHourData, so their lists mustn't be changed.
    /// </summary>
    private readonly Dictionary<long, List<int>> hoursDictionary = [];
    private List<long>? availableTimeslots;
    [Authored] private NListPicker? hoursPicker;
    [Authored] private NListPicker? minutesPicker;

    public NListPicker HoursPicker => hoursPicker!;
    public NListPicker MinutesPicker => minutesPicker!;

    /// <summary>
    /// The slots must be in ascending order, since the first and the last set the range, and on
    /// whole minutes, since validation looks for the exact sum of hour and minute.
    /// </summary>
    public List<long>? AvailableTimeslots
    {
        get => availableTimeslots;
        set
        {
            availableTimeslots = value;
            var slots = GenerateTimeslots();
            PopulateInternalDataStructures(slots);
            HoursPicker.DataProvider = GetHoursDataProvider();
            // Without slots, GenerateTimeslots still returns the current time, so there is one
            // hour, and both wheels show "-".
            MinutesPicker.DataProvider = HasNoSlots
                ? new[] { new NTimePickerData(0, NTimePickerData.TimestampFieldToDisplayType.Minute, true) }
                : hoursDictionary[HourOf(slots[0])];
            SelectedTimeslot = slots[0];
        }
    }

    /// <summary>The start of the selected hour in local time.</summary>
    public long SelectedHour
    {
        get => (HoursPicker.SelectedItem as NTimePickerData)?.Timestamp ?? 0;
        // Looks up the entry itself, because NTimePickerData is compared by reference. An hour
        // that isn't listed gives null, and the picker then selects its first item.
        set => HoursPicker.SelectedItem =
            HoursPicker.DataProvider?.Cast<NTimePickerData>().FirstOrDefault(hour => hour.Timestamp == value);
    }

    public int SelectedMinute
    {
        // The "-" entry isn't an int and counts as minute 0.
        get => MinutesPicker.SelectedItem is int minute ? minute : 0;
        set => MinutesPicker.SelectedItem = value;
    }

    public long SelectedTimeslot
    {
        get => SelectedHour + SelectedMinute * Minute;
        set
        {
            // The hour comes first, because its change replaces the rows in which the minute is
            // then looked up.
            SelectedHour = HourOf(value);
            SelectedMinute = MinuteOf(value);
        }
    }

    private bool HasNoSlots => availableTimeslots is not { Count: > 0 };

    /// <summary>
    /// While the list is null, each slot counts as available; an empty list allows none.
    /// </summary>
    public bool IsAvailable(long slot) => availableTimeslots?.Contains(slot) ?? true;

    public void UpdatePanelDepths(int depth)
    {
        HoursPicker.UpdatePanelDepths(depth);
        MinutesPicker.UpdatePanelDepths(depth);
    }

    public void UpdateButtonDepths(int depth)
    {
        HoursPicker.UpdateButtonlDepths(depth);
        MinutesPicker.UpdateButtonlDepths(depth);
    }

    protected override void CreateContent()
    {
        base.CreateContent();
        SetLayout<NHorizontalLayout>();
        hoursPicker = AddPicker(HoursPickerName);
        minutesPicker = AddPicker(MinutesPickerName);
        Resize(200f, 300f);
    }

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(HoursPicker, NListPicker.SelectionChangedEvent, OnHoursChanged);
        SafeSubscribe(MinutesPicker, NListPicker.SelectionChangedEvent, OnMinutesChanged);
    }

    /// <summary>
    /// In local time. HourOf uses it to go back to the full hour: from 10:25:30 it takes off 30
    /// seconds and then 25 minutes, which gives 10:00.
    /// </summary>
    private static int MinuteOf(long slot) => TimeUtils.EpochToLocal(slot).Minute;

    /// <summary>Some time zones differ from UTC by half an hour, so their hours begin at other times.</summary>
    private static long HourOf(long slot) => slot - slot % Minute - MinuteOf(slot) * Minute;

    private NListPicker AddPicker(string name)
    {
        var picker = GuiUtil.InstantiateShare<NListPicker>(this, name);
        // The new picker has set its own name, so it is replaced.
        picker.Name = name;
        return picker;
    }

    /// <summary>Returns every minute from the first slot to the last, or the current time if there are no slots.</summary>
    private List<long> GenerateTimeslots()
    {
        if (HasNoSlots)
            return [TimeUtils.ToEpochTimestamp(NTime.UtcNow)];
        var slots = new List<long>();
        for (var slot = availableTimeslots![0]; slot <= availableTimeslots[^1]; slot += Minute)
            slots.Add(slot);
        return slots;
    }

    /// <summary>Groups the slots by hour. The first and the last hour may contain fewer minutes.</summary>
    private void PopulateInternalDataStructures(List<long> slots)
    {
        hoursDictionary.Clear();
        var first = HourOf(slots[0]);
        var last = HourOf(slots[^1]);
        foreach (var slot in slots)
        {
            var hour = HourOf(slot);
            // Slots from 10:50 to 12:05 give 50 to 59 for hour 10, the full list for hour 11 and 0
            // to 5 for hour 12. Minutes are added only to the lists of the end hours, as the full
            // list is static and shared by all pickers.
            var isAtEnd = hour == first || hour == last;
            if (!hoursDictionary.TryGetValue(hour, out var minutes))
                hoursDictionary[hour] = minutes = isAtEnd ? [] : MinutesInHourData;
            if (isAtEnd)
                minutes.Add(MinuteOf(slot));
        }
    }

    /// <summary>
    /// A dictionary guarantees no order, so the hours are sorted.
    /// </summary>
    private List<NTimePickerData> GetHoursDataProvider() =>
        hoursDictionary.Keys.Order()
            .Select(hour => new NTimePickerData(hour, NTimePickerData.TimestampFieldToDisplayType.Hour, HasNoSlots))
            .ToList();

    private void OnHoursChanged(EventArgs args)
    {
        // Read before the rows are replaced, since that selects a minute by scroll position.
        var minute = SelectedMinute;
        if (hoursDictionary.TryGetValue(SelectedHour, out var minutes))
        {
            MinutesPicker.DataProvider = minutes;
            // Keeps the minute if the new hour contains it, and otherwise takes the nearest end:
            // 55 becomes 5 in an hour with minutes 0 to 5. If this changes the index,
            // OnMinutesChanged validates too, before the final call below, which is needed for the
            // case where the index stays the same.
            SelectedMinute = minutes.Count > 0 ? Scalar.Clamp(minute, minutes[0], minutes[^1]) : minute;
        }

        ValidateSelection(((SelectionChangedEventArgs)args).NewIndex, MinutesPicker.SelectedIndex);
    }

    private void OnMinutesChanged(EventArgs args) =>
        ValidateSelection(HoursPicker.SelectedIndex, ((SelectionChangedEventArgs)args).NewIndex);

    private void ValidateSelection(int hourIndex, int minuteIndex)
    {
        // An index out of range gives null and counts as 0. The "-" entry of the minutes wheel
        // isn't an int and adds nothing.
        var slot = (ItemAt(HoursPicker.DataProvider, hourIndex) as NTimePickerData)?.Timestamp ?? 0;
        if (ItemAt(MinutesPicker.DataProvider, minuteIndex) is int minute)
            slot += minute * Minute;
        Dispatch(ValidationEvent, new ValidateEventArgs(this, availableTimeslots?.Contains(slot) ?? false, true, true));
    }

    private static object? ItemAt(IList? items, int index) => index >= 0 && index < items?.Count ? items[index] : null;

    public class ValidateEventArgs(IEventDispatcher? target, bool isValid, bool bubbles, bool cancelable)
        : EventArgs(target, bubbles, cancelable)
    {
        public bool IsValid { get; set; } = isValid;
    }
}

/// <summary>An hour, or an entry that says that there are no slots.</summary>
public class NTimePickerData(
    long timestamp, NTimePickerData.TimestampFieldToDisplayType timestampFieldToDisplay, bool showNoAvailableTimeslots)
{
    public enum TimestampFieldToDisplayType
    {
        Hour = 0,
        Minute = 1,
    }

    public long Timestamp { get; } = timestamp;
    public TimestampFieldToDisplayType TimestampFieldToDisplay { get; } = timestampFieldToDisplay;
    public bool ShowNoAvailableTimeslots { get; } = showNoAvailableTimeslots;
    public DateTime DateTime => TimeUtils.EpochToLocal(Timestamp);

    public override string ToString() => ShowNoAvailableTimeslots ? "-" : TimestampFieldToDisplay switch
    {
        TimestampFieldToDisplayType.Hour => DateTime.Hour.ToString("D2", CultureInfo.InvariantCulture),
        TimestampFieldToDisplayType.Minute => DateTime.Minute.ToString("D2", CultureInfo.InvariantCulture),
        _ => "",
    };
}

/// <summary>A row with an hour or minute.</summary>
public class NTimePickerRenderer : NListPickerRenderer
{
    /// <summary>
    /// The hours wheel holds NTimePickerData and the minutes wheel plain ints, so minute 5 is shown
    /// as 05. The cast relies on DataChanged to keep dummy rows away.
    /// </summary>
    protected override string FormatData() =>
        Data as NTimePickerData is { } time ? time.ToString() : ((int)Data!).ToString("D2", CultureInfo.InvariantCulture);
}
