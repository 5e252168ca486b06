using System.Linq;

namespace Gloamcraft.Framework.Tests;

/// <summary>Tests popups with simulated touch input and the game's own templates.</summary>
public sealed class PopupInputTests : IDisposable
{
    private readonly LayoutStage stage = new();
    private readonly List<PopupButtonType> answers = [];

    private static PopupManager Popups => PopupManager.Instance;

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData("press")]
    [InlineData("release")]
    [InlineData("click")]
    [InlineData("hold")]
    [InlineData("drag")]
    public void Button_that_opens_a_popup_returns_to_its_normal_state(string opener)
    {
        var button = AddButton();
        var opened = false;
        button.Subscribe(MouseEvents.OnPress, args => Open(((PressArgs)args).IsDown ? "press" : "release"));
        button.Subscribe(MouseEvents.OnClick, () => Open("click"));
        button.Subscribe(MouseEvents.OnHold, () => Open("hold"));
        button.Subscribe(MouseEvents.OnDrag, () => Open("drag"));

        Down(100f, 100f);
        stage.Host.Step(0.05, 8);
        Input.ReportMove(140f, 100f);
        stage.Host.Step(frames: 2);
        Up();
        if (!opened)
            stage.Host.Tap(100f, 100f);
        Assert.True(opened);
        Assert.Equal(NComponent.UIState.Normal, button.CurrentUIState);

        // The next tap works at once.
        stage.Host.Step(frames: 30);
        Tap(Popups.TopPopupAddon!.ConfirmButton!);
        Assert.Equal([PopupButtonType.Confirm], answers);
        stage.Host.Step(frames: 5);
        Assert.False(Popups.IsAnyPopupOpened);
        stage.Host.Tap(100f, 100f);
        Assert.Equal(NComponent.UIState.Normal, button.CurrentUIState);

        void Open(string how)
        {
            if (how != opener || opened)
                return;
            opened = true;
            Ask();
        }
    }

    [Fact]
    public void Popup_ends_a_drag_in_progress()
    {
        var card = AddButton();
        var drag = card.SceneObject.AddComponent<DraggableAddon>();
        stage.Host.Step();
        Down(100f, 100f);
        stage.Host.Step(0.05, 10);
        Assert.True(drag.DragHasStarted);
        Ask();
        Input.ReportMove(400f, 300f);
        Up();
        stage.Host.Step(frames: 3);
        Assert.False(drag.DragHasStarted);
        Assert.True(card.VisibleAndEnabled);
        Assert.False(drag.DraggedObject.Alive());
    }

    [Fact]
    public void Each_way_to_close_an_alert_has_its_answer()
    {
        foreach (var way in new Action[]
        {
            () => Tap(Popups.TopPopupAddon!.ConfirmButton!),
            () => Tap(Popups.TopPopupAddon!.CancelButton!),
            () => Tap(Popups.TopPopupAddon!.CloseButton!),
            () => stage.Host.Tap(5f, 5f),
            () => Popups.TopPopupAddon!.Dispose(animated: true),
        })
        {
            Ask(AlertPopupInfo.SavePopup);
            stage.Host.Step(frames: 30);
            // A click on the dialog itself is not a click beside it.
            var dialog = Popups.TopPopup!.Transform.ScreenPosition();
            stage.Host.Tap(dialog.x + 30f, dialog.y + 200f);
            Assert.True(Popups.IsAnyPopupOpened);
            way();
            stage.Host.Step(frames: 5);
            Assert.False(Popups.IsAnyPopupOpened);
        }
        Assert.Equal([PopupButtonType.Confirm, PopupButtonType.Cancel, PopupButtonType.Close, PopupButtonType.Close], answers);
    }

    /// <summary>Tests fast clicks and double clicks.</summary>
    [Fact]
    public void Second_click_of_a_double_click_is_ignored_by_a_popup_that_has_just_opened()
    {
        Ask();
        stage.Host.Step(frames: 30);
        var confirm = Popups.TopPopupAddon!.ConfirmButton!;
        var place = confirm.Transform.ScreenPosition() + new Vector2(confirm.Width / 2f, confirm.Height / 2f);
        Tap(confirm);
        answers.Clear();

        var button = AddButton();
        button.MoveTo(place.x - 100f, place.y - 50f);
        button.Subscribe(MouseEvents.OnClick, Ask);
        stage.Host.Step(frames: 60);
        stage.Host.Tap(place.x, place.y);
        stage.Host.Step(frames: 20);
        stage.Host.Tap(place.x, place.y);
        Assert.Empty(answers);
        stage.Host.Step(frames: 60);
        stage.Host.Tap(place.x, place.y);
        Assert.Equal([PopupButtonType.Confirm], answers);
    }

    [Fact]
    public void Fast_clicks_reach_the_same_button_but_not_one_that_has_replaced_it()
    {
        int sent = 0, withdrawn = 0;
        NComponent withdraw = AddButton(), send = AddButton();
        withdraw.VisibleAndEnabled = false;
        withdraw.Subscribe(MouseEvents.OnClick, () => withdrawn++);
        send.Subscribe(MouseEvents.OnClick, () =>
        {
            if (++sent == 3)
                (send.VisibleAndEnabled, withdraw.VisibleAndEnabled) = (false, true);
        });
        for (var click = 0; click < 5; click++)
        {
            stage.Host.Tap(100f, 100f);
            stage.Host.Step(0.05, 6);
        }
        Assert.Equal((3, 0), (sent, withdrawn));
        stage.Host.Step(0.05, 10);
        stage.Host.Tap(100f, 100f);
        Assert.Equal(1, withdrawn);
    }

    [Theory]
    [InlineData(0.5, 0)]
    [InlineData(0.3, 1)]
    public void Each_steady_click_closes_a_popup_but_a_double_click_only_one(double pause, int stillOpen)
    {
        Ask();
        Ask();
        stage.Host.Step(frames: 60);
        stage.Host.Tap(5f, 5f);
        stage.Host.Step(pause);
        stage.Host.Tap(5f, 5f);
        Assert.Equal(stillOpen, Popups.OpenedPopups.Count);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void Enter_key_confirms_the_top_alert_unless_that_ends_the_game(bool isFarewell, int confirmed)
    {
        Ask();
        Ask(AlertPopupInfo.YesNoPopup with { ConfirmIsFarewell = isFarewell });
        stage.Host.Step(frames: 30);
        Input.ReportKey(KeyCode.Return, true);
        stage.Host.Step(frames: 2);
        Input.ReportKey(KeyCode.Return, false);
        stage.Host.Step(frames: 2);
        Assert.Equal(Enumerable.Repeat(PopupButtonType.Confirm, confirmed), answers);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Popup_opened_by_an_answer_has_a_backdrop_without_the_answered_alert(bool confirms)
    {
        Ask();
        var below = Popups.TopPopup;
        NComponent? target = null;
        AlertPopup.Show(AlertPopupInfo.SavePopup, _ => target = ScreenshotUtil.DefaultScreenshotTarget());
        stage.Host.Step(frames: 30);
        Tap(confirms ? Popups.TopPopupAddon!.ConfirmButton! : Popups.TopPopupAddon!.CloseButton!);
        Assert.Same(below, target);
    }

    [Fact]
    public void Popup_wider_than_the_screen_stays_centred_when_another_opens_over_it()
    {
        var path = stage.Add("Wide", """
            <Object name="Wide"><PopupGroup width="1600" height="400"/><NAbsoluteLayout/><GrowingPopupAddon/><Popup/></Object>
            """);
        var wide = GuiUtil.InstantiatePopup<Popup>(path)!;
        wide.DisplayPopup();
        stage.Host.Step(frames: 60);
        Ask();
        stage.Host.Step(frames: 30);
        var middle = wide.MyComponent.PivotPosition(0.5f, 0.5f);
        Assert.InRange(middle.Length, 0f, 0.01f);
        Assert.True(wide.MyComponent.Transform.LocalScale.x < 1f);
    }

    [Fact]
    public void Alert_closes_although_its_callback_fails()
    {
        stage.Host.Expect("the answer failed");
        AlertPopup.Show("?", answer =>
        {
            answers.Add(answer);
            // Closing the popup in its own callback must not count as a second answer.
            Popups.TopPopupAddon!.Close(forceClose: true);
            throw new InvalidOperationException("the answer failed");
        });
        stage.Host.Step(frames: 30);
        Tap(Popups.TopPopupAddon!.ConfirmButton!);
        stage.Host.Step(frames: 5);
        Assert.Equal([PopupButtonType.Confirm], answers);
        Assert.False(Popups.IsAnyPopupOpened);
    }

    [Fact]
    public void Back_key_asks_before_it_ends_the_game()
    {
        var navigation = BackButtonNavigation.Instance;
        stage.Host.Press(KeyCode.Escape);
        stage.Host.Step(frames: 30);
        Assert.True(Popups.IsAnyPopupOpened);
        stage.Host.Press(KeyCode.Escape);
        stage.Host.Step(frames: 5);
        Assert.False(Popups.IsAnyPopupOpened);

        // While a popup is open, the event's listener decides what the key does, or the popup handles it itself.
        Ask();
        stage.Host.Step(frames: 30);
        var heard = 0;
        Action listener = () => heard++;
        navigation.Subscribe(BackButtonNavigation.BackButtonClicked, listener);
        stage.Host.Press(KeyCode.Escape);
        navigation.IsHandlingBackButtonClickAllowedByAnyRegisteredComponent = true;
        stage.Host.Press(KeyCode.Escape);
        navigation.IsHandlingBackButtonClickAllowedByAnyRegisteredComponent = false;
        navigation.Unsubscribe(BackButtonNavigation.BackButtonClicked, listener);
        Assert.Equal(1, heard);
        Assert.Equal([PopupButtonType.Cancel], answers);
    }

    [Fact]
    public void Toasts_are_shown_one_after_another()
    {
        foreach (var text in new[] { "one", "one", " ", "two" })
            Toaster.Toast(text);
        stage.Host.Step(0.05, 20);
        Assert.Equal(("one", 1f), Shown());
        Toaster.Toast("one");
        // A short text stays for two seconds, plus the time for fading.
        stage.Host.Step(0.05, 50);
        Assert.Equal(("two", 1f), Shown());

        // The toast is destroyed with its scene. The next scene can show one again.
        Toaster.Instance.ToastViewComponent.SceneObject.Destroy();
        stage.Host.Step(frames: 2);
        Toaster.Toast("three");
        stage.Host.Step(0.05, 20);
        Assert.Equal(("three", 1f), Shown());
        Assert.Equal(
            [2, 4, 7],
            new[] { 10, 50, 1000 }.Select(length => (int)Toaster.CalculateDurationForMessage(new string('x', length))));

        static (string?, float) Shown() =>
            (Toaster.Instance.ToastViewComponent.MainLabel!.Label!.Text, Toaster.Instance.ToastViewComponent.Alpha);
    }

    [Theory]
    [InlineData(40f, 1f)]
    [InlineData(700f, 1f)]
    [InlineData(600f, 0.7f)]
    public void Toast_caused_by_a_click_is_shown_beside_the_clicked_component(float y, float scale)
    {
        var button = AddButton();
        button.MoveTo(20f, y);
        button.Transform.LocalScale = new Vector3(scale, scale, scale);
        button.Subscribe(MouseEvents.OnClick, () => Toaster.Toast("Win battles to fill this chest."));
        Tap(button);
        stage.Host.Step(0.05, 20);
        Rect toast = Toaster.Instance.ToastViewComponent.ScreenRect, clicked = button.ScreenRect;
        Assert.False(toast.Overlaps(clicked));
        Assert.InRange(Math.Max(toast.y, clicked.y) - Math.Min(toast.y + toast.height, clicked.y + clicked.height), 0f, 20f);
        Assert.InRange(toast.x, 0f, clicked.x + clicked.width);
    }

    private void Ask() => Ask(AlertPopupInfo.YesNoPopup);

    private void Ask(AlertPopupInfo info) => AlertPopup.Show(info with { Title = "Title", Message = "Message" }, answers.Add);

    private NGroup AddButton()
    {
        var button = stage.Show("""<Object><NGroup width="200" height="100" clickable="true"/></Object>""");
        button.MoveTo(50f, 50f);
        return button;
    }

    private void Tap(NComponent component)
    {
        var area = component.ScreenRect;
        stage.Host.Tap(area.x + area.width / 2f, area.y + area.height / 2f);
        stage.Host.Step(frames: 2);
    }

    private void Down(float x, float y)
    {
        Input.ReportMove(x, y);
        Input.ReportButton(0, true);
        stage.Host.Step();
    }

    private void Up()
    {
        Input.ReportButton(0, false);
        stage.Host.Step(frames: 2);
    }
}
