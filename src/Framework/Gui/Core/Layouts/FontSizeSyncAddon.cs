namespace Gloamcraft.Framework;

/// <summary>
/// Gives all labels with the same key the same font size, which is the largest one at which all their texts fit.
/// </summary>
public class FontSizeSyncAddon : AddonEventDispatcher<NComponent>
{
    private static readonly Dictionary<string, FontSizeSyncGroup> SyncGroupInfo = [];

    [Authored] private string? syncKey = "defaultGroup";
    private UILabel? label;

    public UILabel? Label => label.Alive() ? label : label = MyComponentExists ? MyComponent.Label : null;

    public string? SyncKey
    {
        get => syncKey;
        set
        {
            if (value == syncKey)
                return;
            Leave();
            syncKey = value;
            Join();
            if (MyComponentExists && label.Alive())
                label.MarkAsChanged(true);
        }
    }

    public static bool CanUseAddon(UILabel label) => label.FontSizeShrinkingAllowed;

    /// <summary>A label that takes the size of its text can't be used, because the text always fits.</summary>
    public static bool IsSafeToUseAddon(UILabel label) =>
        label is { FontSizeShrinkingAllowed: true, FitToTextVertically: false, FitToTextHorizontally: false };

    protected override void EngineStart()
    {
        base.EngineStart();
        Join();
    }

    protected override void EngineDestroy()
    {
        SyncKey = null;
        base.EngineDestroy();
    }

    private void Join()
    {
        if (string.IsNullOrEmpty(syncKey) || Label is not { } member)
            return;
        if (!SyncGroupInfo.TryGetValue(syncKey, out var group))
            SyncGroupInfo[syncKey] = group = new FontSizeSyncGroup();
        group.Add(member);
    }

    private void Leave()
    {
        if (syncKey == null || label is null || !SyncGroupInfo.TryGetValue(syncKey, out var group))
            return;
        group.Remove(label);
        if (group.IsEmpty)
            SyncGroupInfo.Remove(syncKey);
    }
}

public class FontSizeSyncGroup
{
    private readonly List<UILabel> labelList = [];
    private bool updateInProgress;

    public bool IsEmpty => labelList.Count == 0;

    public void Add(UILabel label)
    {
        if (labelList.Contains(label))
            return;
        labelList.Add(label);
        label.Subscribe(UILabel.TextProcessingFinished, UpdateLabelsInGroup);
    }

    public void Remove(UILabel label)
    {
        labelList.Remove(label);
        if (label.Alive())
        {
            label.ForcedFontSize = null;
            label.Unsubscribe(UILabel.TextProcessingFinished, UpdateLabelsInGroup);
        }
        UpdateLabelsInGroup();
    }

    /// <summary>Updates the font size. It is called after every change of a text or a size.</summary>
    public void UpdateLabelsInGroup(EventArgs? args = null)
    {
        // Updating a label raises the event that calls this method.
        if (updateInProgress)
            return;
        labelList.RemoveAll(static label => !label.Alive());
        if (IsEmpty)
            return;
        updateInProgress = true;
        try
        {
            Equalise();
        }
        finally
        {
            updateInProgress = false;
        }
    }

    private void Equalise()
    {
        var size = labelList[0].FontSize;
        foreach (var label in labelList)
        {
            label.ProcessTextImmediately();
            size = Math.Min(size, label.MaxPossiblePrintFontSize);
        }
        foreach (var label in labelList)
        {
            if (label.PrintFontSize == size)
                continue;
            label.ForcedFontSize = size;
            label.MarkAsChanged(true);
            label.ProcessTextImmediately();
        }
    }
}
