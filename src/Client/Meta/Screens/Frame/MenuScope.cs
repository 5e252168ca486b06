namespace Gloamcraft.Client;

/// <summary>
/// What a popup borrows from the menu: the header's layout, a backdrop, frozen counters, the main screen's action flag. Each is
/// given back exactly once, as soon as the popup closes, is disposed of or dies with its scene, or when it cannot be opened.
/// </summary>
/// <example><code>
/// new MenuScope().Backdrop().HideHeader().Open&lt;LevelUpPopup&gt;(Path, popup => popup.Fill(level));
/// MenuScope.Of(this).FreezeWallet();
/// MenuScope.Of(this).HandOverTo(reveal);
/// </code></example>
public sealed class MenuScope
{
    /// <summary>How to give each thing back, the latest last.</summary>
    private readonly List<Action> debts = [];

    private ApplicationHeaderController? frozenHeader;

    private static ApplicationHeaderController? Header => ApplicationHeaderController.Instance;

    /// <summary>The scope of a popup or of any other object; an empty one when it has borrowed nothing yet.</summary>
    public static MenuScope Of(Component owner) =>
        (owner.GetComponent<Keeper>() ?? owner.SceneObject.AddComponent<Keeper>()).Scope;

    /// <summary>Saves the header's layout; the popup may then show and hide its parts freely.</summary>
    public MenuScope SaveHeader() => BorrowHeader(static header => header.Push());

    public MenuScope HideHeader() => BorrowHeader(static header => header.PushAndHideEverything());

    public MenuScope TitleAndBackButton(string title) => BorrowHeader(header => header.PushAndShowTitleAndBackButton(title));

    /// <summary>Hides all of the header but gold and gems.</summary>
    public MenuScope CurrenciesOnly()
    {
        HideHeader();
        Header?.ShowCurrencyGroupHolder();
        Header?.ShowCurrencies();
        return this;
    }

    /// <summary>A blurred picture in place of the target; without one, of what is on top.</summary>
    public MenuScope Backdrop(NComponent? target = null, bool fadesAway = false) => Backdrop(Screenshot.Push(target), fadesAway);

    /// <summary>Answers for a backdrop that was pushed in some other way.</summary>
    public MenuScope Backdrop(Screenshot backdrop, bool fadesAway = false) => Owe(() => Screenshot.Remove(backdrop, fadesAway));

    /// <summary>
    /// For a popup that fills the screen: what lies below is hidden in the next update, and no picture is drawn.
    /// </summary>
    public MenuScope BackdropNoOverdraw(NComponent? target = null, bool fadesAway = false)
    {
        var covered = target.OrNull() ?? ScreenshotUtil.DefaultScreenshotTarget();
        (Screenshot? backdrop, var isWanted) = (null, true);
        MainThreadInvoker.InvokeOnNextUpdate(
            () => backdrop = isWanted && covered.Alive() ? Screenshot.PushUndrawn(covered) : null);
        return Owe(() =>
        {
            isWanted = false;
            if (backdrop is not null)
                Screenshot.Remove(backdrop, fadesAway);
        });
    }

    /// <summary>Gold and gems stand still, so that they can rise with the icons that will fly there.</summary>
    public MenuScope FreezeWallet()
    {
        frozenHeader = Header;
        frozenHeader?.IgnoreWalletModel = true;
        return this;
    }

    /// <summary>Lets them follow the wallet again before the scope ends.</summary>
    public void ThawWallet()
    {
        frozenHeader.OrNull()?.IgnoreWalletModel = false;
        frozenHeader = null;
    }

    /// <summary>Takes the main screen's action flag, or takes it over from the caller who has just acquired it.</summary>
    public MenuScope HoldAction() => MainScreenActionMutex.Instance is { } flag ? Owe(flag.Hold()) : this;

    /// <summary>Anything else that must be undone once.</summary>
    public MenuScope Owe(Action giveBack)
    {
        debts.Add(giveBack);
        return this;
    }

    /// <summary>Makes the popup, fills and displays it. From then on the scope is the popup's own.</summary>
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

    /// <summary>The heir gives back what was borrowed here, after what it borrows itself.</summary>
    public void HandOverTo(Component heir)
    {
        var scope = Of(heir);
        if (scope == this)
            return;
        scope.debts.InsertRange(0, debts);
        scope.frozenHeader ??= frozenHeader;
        debts.Clear();
        frozenHeader = null;
    }

    /// <summary>Gives everything back now. Nobody needs to call it at a popup's end, and a second call does nothing.</summary>
    public void Release()
    {
        ThawWallet();
        while (debts.Count > 0)
        {
            var giveBack = debts[^1];
            debts.RemoveAt(debts.Count - 1);
            giveBack();
        }
    }

    private MenuScope BorrowHeader(Func<ApplicationHeaderController, ApplicationHeaderController.HeaderState> push)
    {
        if (Header is not { } header)
            return this;
        var saved = push(header);
        return Owe(() => header.OrNull()?.Pop(saved));
    }

    /// <summary>Ties a scope to the life of an object.</summary>
    private sealed class Keeper : Component
    {
        public MenuScope Scope { get; } = new();

        protected override void EngineAwake() => GetComponent<Popup>()?.Leaving += Scope.Release;

        protected override void EngineDestroy() => Scope.Release();
    }
}
