using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>Finds out which friends can be challenged, and reports the player's own availability to the server.</summary>
public sealed partial class ChallengeFriendModel
{
    private const int RefreshSeconds = 3;

    /// <summary>0 while a response is pending.</summary>
    private int secondsUntilRefresh;

    private bool? lastAvailabilitySendToServer;

    public override void Initialize(WizardLoginResponse response) => RefreshAvailabeStatusForAll(null);

    public override void OnTick()
    {
        CheckAndSendToServerNewUserAvailability();
        if (secondsUntilRefresh > 0 && --secondsUntilRefresh == 0)
            RefreshAvailabeStatusForAll(null);
    }

    /// <summary>Repeats automatically. The callback is not called if there are no friends to ask about.</summary>
    public void RefreshAvailabeStatusForAll(Action<bool>? callback)
    {
        var asks = TutorialsModel.Instance.AreAllTutorialBattlesFinished && FriendsModel.Instance.UserFriends.Count > 0;
        secondsUntilRefresh = asks ? 0 : RefreshSeconds;
        if (asks)
            AskForAvailability(callback);
    }

    private void AskForAvailability(Action<bool>? callback)
    {
        var request = new GetUsersAvailabilityRequest();
        request.userIds.AddRange(FriendsModel.Instance.UserFriends.Select(friend => friend.UserId));
        Handlers.GetUsersAvailability.Ask(request, answer =>
        {
            foreach (var info in answer.infos)
                FriendsModel.Instance.GetFriend(info.id)?.UpdateAvailabilityStatus(info.status);
            callback?.Invoke(true);
            secondsUntilRefresh = RefreshSeconds;
        });
    }

    private void CheckAndSendToServerNewUserAvailability()
    {
        var isAvailable = UserAvailableToReceiveChallenge;
        if (lastAvailabilitySendToServer == isAvailable)
            return;
        lastAvailabilitySendToServer = isAvailable;
        var status = isAvailable ? AvailabilityStatus.Available : AvailabilityStatus.Busy;
        Handlers.SetUsersAvailability.Ask(new SetUsersAvailabilityRequest { newStatus = status }, answer =>
        {
            // The next tick tries again.
            if (!answer.IsSuccess())
                lastAvailabilitySendToServer = null;
        });
    }

    private void OnInQueueSessionEvents(SessionEventCode eventCode, object? context) => lastAvailabilitySendToServer = null;
}
