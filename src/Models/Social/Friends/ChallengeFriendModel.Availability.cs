using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>Who can be challenged now: the friends are asked after, and the server is told of the player.</summary>
public sealed partial class ChallengeFriendModel
{
    private const int RefreshSeconds = 3;

    /// <summary>0 while an answer is awaited.</summary>
    private int secondsUntilRefresh;

    private bool? lastAvailabilitySendToServer;

    public override void Initialize(WizardLoginResponse response) => RefreshAvailabeStatusForAll(null);

    public override void OnTick()
    {
        CheckAndSendToServerNewUserAvailability();
        if (secondsUntilRefresh > 0 && --secondsUntilRefresh == 0)
            RefreshAvailabeStatusForAll(null);
    }

    /// <summary>It goes on by itself. Nobody is called back when there was nobody to ask after.</summary>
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
        var isAvailable = UserAvailableToReceiveChallenge && Battles is { IsWaitingForBattle: false, IsActiveBattle: false };
        if (lastAvailabilitySendToServer == isAvailable)
            return;
        lastAvailabilitySendToServer = isAvailable;
        Handlers.SetUsersAvailability.Ask(
            new SetUsersAvailabilityRequest { newStatus = isAvailable ? AvailabilityStatus.Available : AvailabilityStatus.Busy });
    }

    private void OnInQueueSessionEvents(SessionEventCode eventCode, object? context) => lastAvailabilitySendToServer = null;
}
