using System.Linq;

namespace Gloamcraft.Client;

/// <summary>
/// The survey: the player selects a score, can add a comment, and is thanked. Every selected score is sent immediately. The
/// comment is sent with it when the player submits it.
/// </summary>
public sealed partial class RateAppSection : NGroup
{
    private static readonly Dimension CellGap = new(30);

    [Authored(Required = true)] private NList markList;
    [Authored(Required = true)] private NLabel titleLable, leftMessageLabel, rightMessageLabel, submituButtonLabel;
    [Authored(Required = true)] private NComponent markGroup, titleGroup, separatorGroup, closeGroup, closeButton;
    [Authored(Required = true)] private NComponent submitButton, submitButtonBlueSprite, submitButtonBlueGray;
    [Authored(Required = true)] private NComponent feedbackGroup, feedbackBackground;
    [Authored(Required = true)] private NTextField feedbackTextFild;

    private CommunityTabController communityTabController;
    private MailWrapper question;

    /// <summary>The text in the field before the player writes.</summary>
    private string defaultInputString;

    private static CommunityNewsModel Model => CommunityNewsModel.Instance;

    private bool HasAnswer => !string.IsNullOrWhiteSpace(feedbackTextFild.Text) && feedbackTextFild.Text != defaultInputString;

    protected override void OnStart()
    {
        base.OnStart();
        communityTabController = GetComponentInParents<CommunityTabController>(true)!;
        question = Model.NPSQuestion!;
        ShowQuestion();
        ShowScale();
        Model.MarkAsRead(question, ignoreFresh: false);

        SafeSubscribe(Model, CommunityNewsModel.NewsUpdated, OnNewsUpdated);
        SafeSubscribe(markList, NBaseList.ItemRendererClicked, OnMarkClicked);
        SafeSubscribe(submitButton, MouseEvents.OnPress, AudioUtil.OnPress("UI_SHOP_BUY_VIP_PRESS"));
        SafeSubscribe(submitButton, MouseEvents.OnClick, OnSubmitClicked);
        this.OnButton(closeButton, "UI_MAIN_COMMUNITYTAB_RATING_CLOSE", OnCloseClicked);
        SafeSubscribe(feedbackTextFild, TextInputEvents.OnFocus, OnInputFocused);
        SafeSubscribe(feedbackTextFild, TextInputEvents.OnTextChanged, FitAnswer);
        SafeSubscribe(feedbackTextFild, TextInputEvents.OnTextSubmitted, OnInputSubmitted);
    }

    private static void Write(NLabel label, string? text)
    {
        if (string.IsNullOrEmpty(text))
            return;

        (label as NLocalizedLabel)?.Clear();
        label.Label!.Text = text;
    }

    private void ShowQuestion()
    {
        Write(titleLable, question.Message);
        Write(submituButtonLabel, question.ButtonCaption);
        Write(leftMessageLabel, question.ScaleLabelLeft);
        Write(rightMessageLabel, question.ScaleLabelRight);
        defaultInputString = string.IsNullOrEmpty(question.OpenEndedQuestion)
            ? NLocalization.Get("community_survey_feedback_hint")
            : question.OpenEndedQuestion;
        OnInputSubmitted();
    }

    private void ShowScale()
    {
        var count = Math.Max(0, question.ScaleTo - question.ScaleFrom + 1);
        markList.DataProvider =
            Enumerable.Range(question.ScaleFrom, count).Select(mark => new MarkRendererData(mark, false)).ToList();
        if (count == 0)
            return;

        markGroup.Width = markList.Renderers[0].Width * count + (count - 1) * CellGap;
        markGroup.Parent!.ForceResize();
    }

    /// <summary>A new feed contains the question as a new object, possibly in another language.</summary>
    private void OnNewsUpdated()
    {
        if (Model.NPSQuestion is not { } again || again.Id != question.Id)
            return;

        question = again;
        OnInputFocused();
        ShowQuestion();
    }

    private void OnMarkClicked()
    {
        var former = question.Score;
        foreach (var cell in markList.Renderers.Cast<MarkRenderer>())
        {
            cell.UpdateState(cell.IsSelected);
            if (cell.IsSelected)
                question.Score = cell.Mark.ToStringLookup();
        }

        if (question.Score != former)
            Model.MarkAsComplete(question);
        Expand();
    }

    private void OnInputFocused()
    {
        if (!HasAnswer)
            feedbackTextFild.Text = "";
    }

    private void OnInputSubmitted()
    {
        feedbackTextFild.AddTextInKeyboardInput = HasAnswer;
        if (!HasAnswer)
            feedbackTextFild.Text = defaultInputString;
    }

    private void OnSubmitClicked()
    {
        if (HasAnswer)
        {
            question.SetAnswer(feedbackTextFild.Text!);
            Model.MarkAsComplete(question);
        }

        Collapse();
    }

    private void OnCloseClicked()
    {
        communityTabController.UpdateView();
        SceneObject.Destroy();
    }
}
