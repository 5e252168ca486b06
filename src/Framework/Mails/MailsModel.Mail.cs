namespace Gloamcraft.Framework;

public sealed partial class MailsModel
{
    /// <summary>A message, survey or reward. The field names are those of the server's JSON.</summary>
    public sealed class Mail
    {
        public const string TypeMessage = "message", TypeSurvey = "survey", TypeReward = "reward";
        public const string VisibilityInbox = "inbox", VisibilityPopup = "popup";
        public const string ButtonActionGoToUrl = "goToUrl", ButtonActionOpenUrl = "openUrl";
        public const string ButtonActionWatchVideo = "watchVideo";

        public int id;
        public string? type;
        public List<string>? visibility;
        public string? buttonKey, titleKey, messageKey;
        public string? buttonText, titleText, messageText;
        public string? imagePath;
        public string? buttonAction;
        public string? urlToOpen;
        public string? questionType;
        public int rewardType, rewardSubtype, rewardAmount;
        public string? status;

        public List<string> Visibility => visibility ??= [];
        public bool IsRead => status != Protocol.Mail.StatusNew;
        public bool IsCompleted => status == Protocol.Mail.StatusCompleted;
        public string ButtonCaption => Words(buttonText, buttonKey);
        public string Title => Words(titleText, titleKey);
        public string Message => Words(messageText, messageKey);

        private static string Words(string? text, string? key) =>
            !string.IsNullOrWhiteSpace(text) ? text : key == null ? "" : NLocalization.Get(key);
    }
}
