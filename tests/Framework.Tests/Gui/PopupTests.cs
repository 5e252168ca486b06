/*
 * Checks how popups stack, animate, fail and end with their scene. Make builds a popup from markup
 * on the stage and Open also displays it; the tests then advance frames through stage.Host and
 * read the shared PopupManager instance. FaultyPopup throws in one chosen step, which lets a
 * single theory cover failures while opening and while closing. Popup.StaticEventDispatcher is
 * static too, so the test that subscribes to it must also unsubscribe.
 */
using System.Linq;

namespace Gloamcraft.Framework.Tests;

public sealed class PopupTests : IDisposable
{
    private readonly LayoutStage stage = new();

    private static PopupManager Popups => PopupManager.Instance;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Only_the_top_popup_takes_input_and_panel_depths_increase()
    {
        // The inner group brings a second panel, so this popup takes depths 101 and 102 above the
        // background at 100.
        var first = Open("First", """<Object name="Inner"><NGroup hasPanelAddon="true"/></Object>""");
        Assert.Equal((100, "101 102"), Depths(first));
        // The next popup starts above the highest depth in use: 102 + 1 = 103 for the background
        // and 104 for its own panel.
        var second = Open("Second");
        Assert.Equal((103, "104"), Depths(second));
        Assert.False(first.MyComponent.Enabled);
        Assert.Equal(second.MyComponent, Popups.NextPopup(first.MyComponent));
        Assert.Null(Popups.BehindPopup(first.MyComponent));

        second.Close(forceClose: true);
        Assert.Same(first.MyComponent, Popups.TopPopup);
        // The background belongs to the holder and not to a popup, so it has to move back from 103
        // to 100 under the remaining one.
        Assert.Equal((100, "101 102"), Depths(first));
        Assert.True(first.MyComponent.Enabled);
    }

    [Fact]
    public void Popup_opens_with_an_animation_and_reports_its_states()
    {
        var states = new List<string>();
        EventType[] types = [Popup.PopupOpeningStarted, Popup.PopupOpened, Popup.PopupClosingStarted, Popup.PopupClosingEnded];
        // Each listener is stored with its type because Unsubscribe must get the same delegate
        // that was subscribed.
        var listeners = types.Select(type => (type, listener: (Action)(() => states.Add(type.ToString()!)))).ToList();
        listeners.ForEach(each => Popup.StaticEventDispatcher.Subscribe(each.type, each.listener));
        var popup = Open("Told");
        // A single frame of 0.05 seconds leaves the popup invisible and not yet shown; the eight
        // frames further down are enough to finish the animation.
        stage.Host.Step(0.05, 1);
        Assert.False(popup.PopupIsShown);
        Assert.Equal(0f, popup.MyComponent.Alpha);
        stage.Host.Step(0.05, 8);
        Assert.True(popup.PopupIsShown);
        Assert.Equal(1f, popup.MyComponent.Alpha);
        // A plain Close reports nothing at once, so the count stays at 2 (opening started,
        // opened). The forced Close cuts the wait short, and both closing states follow in order.
        popup.Close();
        Assert.Equal(2, states.Count);
        popup.Close(forceClose: true);
        stage.Host.Step();
        listeners.ForEach(each => Popup.StaticEventDispatcher.Unsubscribe(each.type, each.listener));
        Assert.Equal(types.Select(type => type.ToString()), states);
        Assert.False(popup.Alive());
        Assert.False(Popups.IsAnyPopupOpened);
    }

    [Theory]
    [InlineData("Subscribe")]
    [InlineData("OnClose")]
    [InlineData("Unsubscribe")]
    [InlineData("AnimatePopupOpening")]
    [InlineData("AnimatePopupClosing")]
    [InlineData("DisposeFinal")]
    public void Popup_that_fails_in_any_step_still_closes(string failingStep)
    {
        var below = Open("Below");
        var popup = Make<FaultyPopup>("Faulty");
        popup.FailingStep = failingStep;
        stage.Host.Expect(failingStep);
        // Steps that belong to opening throw here. If nothing is thrown, the failing step belongs
        // to closing, so the popup first gets time to open and the forced Close must throw
        // instead.
        var opening = Record.Exception(() => popup.DisplayPopup());
        if (opening == null)
        {
            stage.Host.Step(0.05, 8);
            Assert.NotNull(Record.Exception(() => popup.Close(forceClose: true)));
        }
        // Checked before further frames run: the popup below must be usable as soon as the
        // exception has left the call, while the broken object may take some frames to disappear.
        Assert.Same(below.MyComponent, Popups.TopPopup);
        Assert.True(below.MyComponent.VisibleAndEnabled);
        stage.Host.Step(0.05, 8);
        Assert.False(popup.Alive());
    }

    [Fact]
    public void Popups_end_with_their_scene_and_new_ones_can_open()
    {
        var old = Open("Old");
        // The object is destroyed without Close, as happens when a scene goes away.
        old.SceneObject.Destroy();
        stage.Host.Step();
        var early = Open("OpenedByTheNewScene");
        Navigation.Instance.Dispatch(Navigation.SceneLoaded);
        // The early popup was opened before SceneLoaded was dispatched and must survive it, while
        // the destroyed one must be gone from the list.
        Assert.Equal([early.MyComponent], Popups.OpenedPopups);
        Assert.True(Popups.ClosePopupAndAllAbove(early.MyComponent));
        // The first call has already closed the popup, so the second finds nothing to close and
        // returns false.
        Assert.False(Popups.ClosePopupAndAllAbove(early.MyComponent));
    }

    private Popup Open(string name, string content = "")
    {
        var popup = Make<Popup>(name, content);
        popup.DisplayPopup();
        return popup;
    }

    /// <summary>
    /// The class name of T becomes the element name in the markup, so the same type is created and
    /// then looked up. Extra content lands inside the popup's object, beside its group.
    /// </summary>
    private T Make<T>(string name, string content = "")
        where T : Popup =>
        stage.Show($"""
            <Object name="{name}">
              <PopupGroup hasPanelAddon="true" width="300" height="200"/><{typeof(T).Name}/>{content}
            </Object>
            """).GetComponent<T>()!;

    /// <summary>
    /// Background is read from the shared holder and is the same whichever popup is passed. The
    /// panel depths are sorted, so the order of the objects does not affect the result.
    /// </summary>
    private static (int Background, string Popup) Depths(Popup popup) => (
        Popups.PopupHolder.PanelAddon!.depth,
        string.Join(" ", popup.SceneObject.GetComponentsInChildren<UIPanel>().Select(panel => panel.depth).Order()));
}

public sealed class FaultyPopup : Popup
{
    /// <summary>
    /// Has to be set before DisplayPopup, since the first steps already run inside that call.
    /// </summary>
    public string FailingStep { get; set; } = "";

    public override void AnimatePopupOpening(NComponent? originComponent, Action? callback)
    {
        // Throwing before the base call means that the animation does not start and the base never
        // receives the callback.
        Fail(nameof(AnimatePopupOpening));
        base.AnimatePopupOpening(originComponent, callback);
    }

    public override void AnimatePopupClosing(Action? callback)
    {
        Fail(nameof(AnimatePopupClosing));
        base.AnimatePopupClosing(callback);
    }

    public override void DisposeFinal()
    {
        Fail(nameof(DisposeFinal));
        base.DisposeFinal();
    }

    /// <summary>
    /// This hook and the two below replace the inherited ones without calling them.
    /// </summary>
    protected override void Subscribe() => Fail(nameof(Subscribe));

    protected override void OnClose() => Fail(nameof(OnClose));

    protected override void Unsubscribe() => Fail(nameof(Unsubscribe));

    private void Fail(string step)
    {
        if (step == FailingStep)
            throw new InvalidOperationException(step);
    }
}
