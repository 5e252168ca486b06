namespace Gloamcraft.Framework;

/// <summary>Knows which group of focusable components is the current one, and moves the focus on when a tab is typed.</summary>
public sealed class FocusManager
{
    private const string Tab = "\t";

    private static FocusManager? instance;

    /// <summary>Groups to return to, the latest on top.</summary>
    private readonly Stack<NFocusGroup> openedFocuses = new();

    static FocusManager() => NEngineEvents.ApplicationQuitDelegate.Subscribe(int.MaxValue, static () => instance = null);

    private FocusManager() => InputEventManager.Instance.Subscribe(InputEventManager.OnKeyStroke, RegisterInput);

    public static FocusManager Instance => instance ??= new FocusManager();

    public NFocusGroup? CurrentFocusGroup { get; private set; }

    /// <summary>A member of the current group holds the focus.</summary>
    public bool IsObjectFocused { get; set; }

    public void ClearFocuses() => openedFocuses.Clear();

    public void AddFocusGroup(NFocusGroup group)
    {
        if (CurrentFocusGroup.Alive())
            openedFocuses.Push(CurrentFocusGroup);
        CurrentFocusGroup = group;
        group.FocusFirst();
    }

    public void RegisterFocusChange(NFocusGroup group)
    {
        CurrentFocusGroup = group;
        IsObjectFocused = true;
    }

    /// <summary>Back to the group before.</summary>
    public void LoseFocus()
    {
        CurrentFocusGroup = null;
        while (CurrentFocusGroup == null && openedFocuses.TryPop(out var group))
            CurrentFocusGroup = group.OrNull();
        CurrentFocusGroup?.Focus();
    }

    public void RegisterInput(EventArgs args)
    {
        if (args is not InputEventManager.KeyStrokeArgs { Text: Tab } || !CurrentFocusGroup.Alive())
            return;
        if (IsObjectFocused)
            CurrentFocusGroup.FocusNext();
        else
            CurrentFocusGroup.Focus();
        IsObjectFocused = true;
    }
}
