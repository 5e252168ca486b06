namespace Gloamcraft.Framework;

/// <summary>Manages the current group of focusable components, and moves the focus when the player presses Tab.</summary>
public sealed class FocusManager
{
    private const string Tab = "\t";

    private static FocusManager? instance;

    /// <summary>Groups that get the focus back later, the latest on top.</summary>
    private readonly Stack<NFocusGroup> openedFocuses = new();

    static FocusManager() => NEngineEvents.ApplicationQuitDelegate.Subscribe(int.MaxValue, static () => instance = null);

    private FocusManager() => InputEventManager.Instance.Subscribe(InputEventManager.OnKeyStroke, RegisterInput);

    public static FocusManager Instance => instance ??= new FocusManager();

    public NFocusGroup? CurrentFocusGroup { get; private set; }

    /// <summary>Whether a component of the current group has the focus.</summary>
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

    /// <summary>Returns the focus to the previous group.</summary>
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
