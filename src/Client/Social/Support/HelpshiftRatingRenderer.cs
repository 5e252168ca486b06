using System.Linq;

namespace Gloamcraft.Client;

/// <summary>
/// The star rating of a closed ticket. The selection is stored in the model first, so that the player can still change it.
/// </summary>
public sealed class HelpshiftRatingRenderer : NRenderer
{
    private const int Stars = 5;
    private const float FadeInSeconds = 1, FadeOutSeconds = 0.2f;

    [Authored(Required = true)] private NList starList;

    private NLabel? thankYouLabel;

    private string MessageId => (Data as HelpshiftModel.HelpshiftChatData)?.MessageID ?? "";

    public void SetThankYouLabel(NLabel label)
    {
        thankYouLabel = label;
        label.Visible = true;
        label.Alpha = 0;
        label.Label!.Text = NLocalization.Get("helpshift_rating_thankyou_label");
    }

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(starList, NBaseList.ItemRendererClicked, args =>
        {
            HelpshiftModel.Instance.SetRatingForMessage(MessageId, ((NBaseList.ItemRendererEventArgs)args).Index + 1);
            Refresh();
        });
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        var chosen = HelpshiftModel.Instance.MessageRatings.GetValueOrDefault(MessageId);
        starList.DataProvider = Enumerable.Range(0, Stars).Select(star => star < chosen).ToList();
        if (chosen > 0)
        {
            FadeAnimator.FadeOut(
                thankYouLabel, FadeOutSeconds, callback: () => FadeAnimator.FadeIn(thankYouLabel, FadeInSeconds));
        }
    }
}
