namespace Gloamcraft.Framework;

/// <summary>A group of focusable components, in reading order.</summary>
public class NFocusGroup : SceneBehaviourProxy
{
    [Authored] private NFocusableObject[] groupObjects = [];

    /// <summary>The index of the component that has the focus or had it last.</summary>
    private int? selectedIndex;

    protected override void EngineAwake()
    {
        if (groupObjects is not { Length: > 0 })
            UpdateGroup();
    }

    /// <summary>Must be called when components are added or removed.</summary>
    public void UpdateGroup()
    {
        groupObjects = [.. SceneObject.GetComponentsInChildren<NFocusableObject>(true)];
        Array.Sort(groupObjects, CompareByPlace);
        foreach (var member in groupObjects)
            member.MyFocusGroup = this;
    }

    public void FocusObject(NFocusableObject member)
    {
        var manager = FocusManager.Instance;
        manager.IsObjectFocused = true;
        var index = Array.IndexOf(groupObjects, member);
        var isCurrent = ReferenceEquals(manager.CurrentFocusGroup, this);
        if (index < 0 || index == selectedIndex && isCurrent)
            return;
        selectedIndex = index;
        if (!isCurrent)
            manager.RegisterFocusChange(this);
    }

    public void FocusNext()
    {
        if (groupObjects.Length == 0)
            return;
        selectedIndex = selectedIndex is { } index ? (index + 1) % groupObjects.Length : 0;
        FocusSelected();
    }

    public void Focus()
    {
        if (groupObjects.Length > 0)
        {
            if (selectedIndex is not { } index || index >= groupObjects.Length)
                selectedIndex = 0;
            FocusSelected();
        }
        FocusManager.Instance.RegisterFocusChange(this);
    }

    public void FocusFirst()
    {
        selectedIndex = 0;
        if (CameraBookkeeper.GetManagerForObject(this) is { } manager)
            manager.FocusedObject = groupObjects.Length > 0 ? groupObjects[0] : null;
        FocusManager.Instance.RegisterFocusChange(this);
    }

    private static int CompareByPlace(NFocusableObject a, NFocusableObject b)
    {
        var first = a.Transform.Position;
        var second = b.Transform.Position;
        if (!MathUtil.Approximately(first.y, second.y))
            return second.y.CompareTo(first.y);
        return MathUtil.Approximately(first.x, second.x) ? 0 : first.x.CompareTo(second.x);
    }

    private void FocusSelected()
    {
        var selected = groupObjects[selectedIndex!.Value];
        if (CameraBookkeeper.GetManagerForObject(selected) is { } manager)
            manager.FocusedObject = selected;
    }
}
