namespace Gloamcraft.Client;

/// <summary>The inbox, as it was when the profile opened.</summary>
public sealed class UserMessagesTab : UITab
{
    [Authored(Required = true)] private UserMessageList messagesList;
    [Authored(Required = true)] private NLabel noMessagesLabel;
    [Authored] private Dimension topGap;

    protected override void OnInitialize()
    {
        var mails = UserMessagesModel.Instance.UserMessages;
        noMessagesLabel.VisibleAndEnabled = mails.Count == 0;
        messagesList.VisibleAndEnabled = mails.Count > 0;
        if (mails.Count > 0)
            messagesList.DataProvider = (List<object>)[new NScrollableList.GapBetweenRenderers(topGap), .. mails];
    }
}
