namespace Gloamcraft.Framework;

/// <summary>
/// The face of a support desk's own library. None is linked, so it remembers what it is told and never has news; the support
/// chat speaks to the desk itself.
/// </summary>
public class HelpshiftManager : GenericSingletonEventDispatcher<HelpshiftManager>
{
    /// <summary>When the window offers to write to the desk.</summary>
    public const string ContactUsAlways = "always", ContactUsNever = "never", ContactUsAfterViewingFaqs = "after_viewing_faqs";

    /// <summary>With <see cref="NotificationCountReceivedArgs"/>.</summary>
    public static readonly EventType NotificationCountReceived =
        EventManager.CreateEventType("Helpshift notification count received");

    public string? UserId { get; set; }

    /// <summary>The player on a social network.</summary>
    public object? LoggedInUser { get; set; }

    public Dictionary<string, object>? AdditionalData { get; set; }
    public List<string>? HelpshiftTags { get; set; }
    public virtual bool IsInitialized => true;

    public virtual int GetNotificationCount(bool isAsync) => 0;

    public virtual void Install(string apiKey, string domain, string applicationId, Dictionary<string, object>? configuration)
    {
    }

    public virtual void UpdateTicketData(string userId, object? user, Dictionary<string, object>? data, List<string>? tags)
    {
    }

    public virtual void OpenHelpshiftWindow(string? section, string whenToOfferContact)
    {
    }

    public virtual void LeaveBreadCrumb(string text)
    {
    }

    public virtual void ClearBreadCrumbs()
    {
    }

    public sealed class NotificationCountReceivedArgs(IEventDispatcher target, string count) : EventArgs(target, true, true)
    {
        public string Count => count;
    }
}
