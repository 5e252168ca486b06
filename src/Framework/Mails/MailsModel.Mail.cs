/*
 * Holds one mail as read from the server's JSON, with the texts and states derived from it.
 * MailsModel creates these objects from a broadcast, filters them by Visibility and changes their
 * status when a mail is marked. The displayed words come either from the mail itself or from the
 * localization.
 */
using System.Text.Json.Serialization;

namespace Gloamcraft.Framework;

public sealed partial class MailsModel
{
    /// <summary>A message, survey or reward.</summary>
    public sealed class Mail
    {
        public const string TypeMessage = "message", TypeSurvey = "survey", TypeReward = "reward";
        public const string VisibilityInbox = "inbox", VisibilityPopup = "popup";
        public const string ButtonActionGoToUrl = "goToUrl", ButtonActionOpenUrl = "openUrl";
        public const string ButtonActionWatchVideo = "watchVideo";

        /// <summary>
        /// System.Text.Json skips public fields by default, so reading these depends on options
        /// that include fields.
        /// </summary>
        [JsonPropertyName("id")] public int id;
        [JsonPropertyName("type")] public string? type;
        [JsonPropertyName("visibility")] public List<string>? visibility;
        [JsonPropertyName("buttonKey")] public string? buttonKey;
        [JsonPropertyName("titleKey")] public string? titleKey;
        [JsonPropertyName("messageKey")] public string? messageKey;
        [JsonPropertyName("buttonText")] public string? buttonText;
        [JsonPropertyName("titleText")] public string? titleText;
        [JsonPropertyName("messageText")] public string? messageText;
        [JsonPropertyName("imagePath")] public string? imagePath;
        [JsonPropertyName("buttonAction")] public string? buttonAction;
        [JsonPropertyName("urlToOpen")] public string? urlToOpen;
        [JsonPropertyName("questionType")] public string? questionType;
        [JsonPropertyName("rewardType")] public int rewardType;
        [JsonPropertyName("rewardSubtype")] public int rewardSubtype;
        [JsonPropertyName("rewardAmount")] public int rewardAmount;
        /// <summary>
        /// MailsModel sets this before it notifies the server, so IsRead and IsCompleted change at
        /// once.
        /// </summary>
        [JsonPropertyName("status")] public string? status;

        /// <summary>
        /// A missing list becomes an empty one, so GetMailsFor can search it and the mail appears
        /// in no place.
        /// </summary>
        public List<string> Visibility => visibility ??= [];
        /// <summary>
        /// Any status other than StatusNew counts as read, and MarkAsRead then sends nothing.
        /// </summary>
        public bool IsRead => status != Protocol.Mail.StatusNew;
        public bool IsCompleted => status == Protocol.Mail.StatusCompleted;
        public string ButtonCaption => Words(buttonText, buttonKey);
        public string Title => Words(titleText, titleKey);
        public string Message => Words(messageText, messageKey);

        /// <summary>
        /// Literal text wins unless it is null or blank. Otherwise the key is looked up, and
        /// without a key the result is empty.
        /// </summary>
        private static string Words(string? text, string? key) =>
            !string.IsNullOrWhiteSpace(text) ? text : key == null ? "" : NLocalization.Get(key);
    }
}
