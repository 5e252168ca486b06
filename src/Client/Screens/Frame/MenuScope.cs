namespace Gloamcraft.Client;

/// <summary>
/// The changes that a popup makes to the menu: the header's layout, a backdrop, frozen counters and the main screen's mutex.
/// Each is undone exactly once when the popup is closed, disposed of or destroyed with its scene, or if it cannot be opened.
/// </summary>
/// <example><code>
/// new MenuScope().Backdrop().HideHeader().Open&lt;LevelUpPopup&gt;(Path, popup => popup.Fill(level));
/// MenuScope.Of(this).FreezeWallet();
/// MenuScope.Of(this).HandOverTo(reveal);
/// </code></example>
public sealed class MenuScope
{
    /// <summary>The actions that undo the changes, in the order in which the changes were made.</summary>
    private readonly List<Action> releaseActions = [];

    private ApplicationHeaderController? frozenHeader;

    private static ApplicationHeaderController? Header => ApplicationHeaderController.Instance;

    /// <summary>Returns the scope of a popup or of any other object. If it has no scope yet, an empty one is created.</summary>
    public static MenuScope Of(Component owner) =>
        (owner.GetComponent<Keeper>() ?? owner.SceneObject.AddComponent<Keeper>()).Scope;

    /// <summary>Saves the header's layout, so that the popup can show and hide its parts.</summary>
    public MenuScope SaveHeader() => BorrowHeader(static header => header.Push());

    public MenuScope HideHeader() => BorrowHeader(static header => header.PushAndHideEverything());

    public MenuScope TitleAndBackButton(string title) => BorrowHeader(header => header.PushAndShowTitleAndBackButton(title));

    /// <summary>Hides everything in the header except gold and gems.</summary>
    public MenuScope CurrenciesOnly()
    {
        HideHeader();
        Header?.ShowCurrencyGroupHolder();
        Header?.ShowCurrencies();
        return this;
    }

    /// <summary>
    /// Shows a blurred picture of the target instead of the target itself. If none is given, the topmost screen or popup is
    /// used.
    /// </summary>
    public MenuScope Backdrop(NComponent? target = null, bool fadesAway = false) => Backdrop(Screenshot.Push(target), fadesAway);

    /// <summary>Takes responsibility for removing an existing backdrop.</summary>
    public MenuScope Backdrop(Screenshot backdrop, bool fadesAway = false) =>
        OnRelease(() => Screenshot.Remove(backdrop, fadesAway));

    /// <summary>
    /// For a popup that fills the screen. The components below it are hidden in the next update, and no picture of them is
    /// created.
    /// </summary>
    public MenuScope BackdropNoOverdraw(NComponent? target = null, bool fadesAway = false)
    {
        var covered = target.OrNull() ?? ScreenshotUtil.DefaultScreenshotTarget();
        Screenshot? backdrop = null;
        var isWanted = true;
        MainThreadInvoker.InvokeOnNextUpdate(
            () => backdrop = isWanted && covered.Alive() ? Screenshot.PushUndrawn(covered) : null);
        return OnRelease(() =>
        {
            isWanted = false;
            if (backdrop is not null)
                Screenshot.Remove(backdrop, fadesAway);
        });
    }

    /// <summary>Stops the counters for gold and gems, so that they can increase when the flying icons arrive.</summary>
    public MenuScope FreezeWallet()
    {
        frozenHeader = Header;
        frozenHeader?.IgnoreWalletModel = true;
        return this;
    }

    /// <summary>Lets the counters follow the wallet again before the scope ends.</summary>
    public void ThawWallet()
    {
        frozenHeader.OrNull()?.IgnoreWalletModel = false;
        frozenHeader = null;
    }

    /// <summary>Acquires the main screen's mutex, or takes it over from a caller that has just acquired it.</summary>
    public MenuScope HoldAction() => MainScreenActionMutex.Instance is { } flag ? OnRelease(flag.Hold()) : this;

    /// <summary>Adds any other action that must be run once at the end.</summary>
    public MenuScope OnRelease(Action release)
    {
        releaseActions.Add(release);
        return this;
    }

    /// <summary>Creates the popup, fills it and shows it. From then on the scope belongs to the popup.</summary>
    public T Open<T>(string template, Action<T>? fill = null, string? sound = null)
        where T : Popup
    {
        T? popup = null;
        try
        {
            popup = GuiUtil.InstantiatePopup<T>(template)
                ?? throw new InvalidOperationException($"There is no popup at {template}.");
            HandOverTo(popup);
            fill?.Invoke(popup);
            popup.DisplayPopup(sound);
            return popup;
        }
        catch
        {
            Release();
            popup.OrNull()?.Dispose(animated: false);
            throw;
        }
    }

    /// <summary>Passes all changes on to another object, which undoes them after its own.</summary>
    public void HandOverTo(Component newOwner)
    {
        var scope = Of(newOwner);
        if (scope == this)
            return;
        scope.releaseActions.InsertRange(0, releaseActions);
        scope.frozenHeader ??= frozenHeader;
        releaseActions.Clear();
        frozenHeader = null;
    }

    /// <summary>
    /// Undoes all changes now. Popups do not need to call this when they close, and a second call has no effect.
    /// </summary>
    public void Release()
    {
        ThawWallet();
        while (releaseActions.Count > 0)
        {
            var release = releaseActions[^1];
            releaseActions.RemoveAt(releaseActions.Count - 1);
            release();
        }
    }

    private MenuScope BorrowHeader(Func<ApplicationHeaderController, ApplicationHeaderController.HeaderState> push)
    {
        if (Header is not { } header)
            return this;
        var saved = push(header);
        return OnRelease(() => header.OrNull()?.Pop(saved));
    }

    /// <summary>Ends the scope when its object is destroyed.</summary>
    private sealed class Keeper : Component
    {
        public MenuScope Scope { get; } = new();

        protected override void EngineAwake() => GetComponent<Popup>()?.Leaving += Scope.Release;

        protected override void EngineDestroy() => Scope.Release();
    }
}
