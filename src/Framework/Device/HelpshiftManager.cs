namespace Gloamcraft.Framework;

/// <summary>
/// Has the interface of the support service's client library. No such library is linked, so this class only stores the values and
/// never reports news. The support chat connects to the service itself.
/// </summary>
public class HelpshiftManager : GenericSingletonEventDispatcher<HelpshiftManager>
{
    /// <summary>Values that say when the window offers to contact the support.</summary>
    public const string ContactUsAlways = "always", ContactUsNever = "never", ContactUsAfterViewingFaqs = "after_viewing_faqs";

    /// <summary>Raised with <see cref="NotificationCountReceivedArgs"/>.</summary>
    public static readonly EventType NotificationCountReceived =
        EventManager.CreateEventType("Helpshift notification count received");

    public string? UserId { get; set; }

    /// <summary>The player's user object of a social network.</summary>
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
