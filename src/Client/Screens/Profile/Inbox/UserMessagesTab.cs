namespace Gloamcraft.Client;

/// <summary>Shows the messages that were in the inbox when the profile was opened.</summary>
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
