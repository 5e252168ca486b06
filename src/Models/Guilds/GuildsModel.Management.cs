using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>Creating, managing and leaving a guild.</summary>
public sealed partial class GuildsModel
{
    /// <summary>Whether the server has not answered yet whether it creates the player's guild.</summary>
    public bool IsCreatingGuild => awaited.Contains(nameof(CreateNewGuild));

    /// <summary>
    /// Pays with gems if there is not enough gold. If the server refuses, a toast is shown and the callback is not called.
    /// </summary>
    public void CreateNewGuild(IGuildInfo guild, Action<SimpleStatus>? onComplete = null)
    {
        Validate(guild);
        var price = GuildSettings.CostToCreateGuild;
        price = price.CanAfford() ? price : Game.Settings.EconomySettings!.GoldToGems(price);
        if (!price.CanAfford())
            throw new InvalidOperationException("Not enough gold/diamonds!");
        price.Reserve();
        var request = new CreateClanRequest
        {
            name = guild.Name,
            description = guild.Description,
            badgeId = guild.Emblem.Id,
            countryCode = guild.CountryCode,
            type = guild.Type,
            requiredLevel = guild.MinimumLevelToJoin,
            owner = UserModel.Instance.UserInfo.ToProto(),
            currency = price.Type,
            expectedPrice = price.Amount,
        };
        awaited.Add(nameof(CreateNewGuild));
        Handlers.CreateGuild.Ask(request, answer =>
        {
            awaited.Remove(nameof(CreateNewGuild));
            price.RemoveFromReservation();
            if (!Succeeded(answer.status, "guilds_createGuild_errorOnCreate"))
                return;
            JoinGuildOnClient(GuildInfoUtil.FromProto(answer.clan!));
            onComplete?.Invoke(answer.status);
        });
    }

    /// <summary>The change is shown at once, so that the next one can build on it. A refusal puts it back.</summary>
    public void UpdateGuildInfo(IGuildInfo changed)
    {
        Validate(changed);
        var guild = MyGuild;
        var former = guild?.GetModifiableCopy();
        var request = new EditClanRequest
        {
            name = changed.Name,
            description = changed.Description,
            badgeId = changed.Emblem.Id,
            countryCode = changed.CountryCode,
            type = changed.Type,
            requiredLevel = changed.MinimumLevelToJoin,
        };
        Show(changed);
        Handlers.EditGuild.Commit(request, putBack: () => Show(former));

        void Show(IGuildInfo? profile)
        {
            if (guild == null || guild != MyGuild)
                return;
            guild.CopyProfileFrom(profile!);
            UpdateGuildInfoOnClient(guild);
        }
    }

    /// <summary>A leader can leave only as the last member. Otherwise the call has no effect.</summary>
    public void LeaveGuild(Action<SimpleStatus>? onComplete = null)
    {
        if (MyGuild == null)
            onComplete?.Invoke(SimpleStatus.Failed);
        if (MyGuild == null || MyRole == ClanRole.ClanLeader && MyGuild.MembersCount > 1)
            return;
        Handlers.LeaveGuild.Ask(new LeaveClanRequest(), answer =>
        {
            if (answer.IsSuccess())
                LeaveGuildOnClient(false);
            DispatchModelUpdated();
            onComplete?.Invoke(answer.status);
        });
    }

    public void InviteUserToGuild(long userId, Action<SimpleStatus> onComplete) =>
        Handlers.InviteUserToGuild.Ask(new InviteToClanRequest { invitedUserId = userId }, answer => onComplete(answer.status));

    /// <summary>
    /// The member's new role arrives through the chat. The call has no effect if the member already has the role, or if the same
    /// change is on its way.
    /// </summary>
    public void ChangeMemberRole(ClanMemberInfo member, ClanRole newRole, Action<SimpleStatus>? onComplete = null)
    {
        ArgumentNullException.ThrowIfNull(member);
        var change = (member.userId, newRole);
        if (member.role == newRole || !awaited.Add(change))
            return;
        Handlers.SetNewRole.Ask(new SetMemberRoleRequest { memberId = member.userId, role = newRole }, answer =>
        {
            awaited.Remove(change);
            if (answer.status.IsSuccess() && newRole != ClanRole.ClanOutcast)
                MyMemberInfo?.role = answer.userRole;
            onComplete?.Invoke(answer.status);
        });
    }

    /// <summary>
    /// The request is removed from the list whatever the response is, because another leader may have answered it first. After a
    /// refusal, the guild's current list shows whether that is true. Until the response, further answers have no effect.
    /// </summary>
    public void RespondToJoinRequest(JoinRequestInfo info, bool accept, Action<SimpleStatus, bool>? onComplete = null)
    {
        var applicant = (nameof(RespondToJoinRequest), info.userId);
        if (!awaited.Add(applicant))
            return;
        Handlers.RespondToJoinRequest.Ask(new ProcessJoinRequest { applicantUserId = info.userId, accept = accept }, answer =>
        {
            awaited.Remove(applicant);
            JoinRequests?.Remove(info);
            onComplete?.Invoke(answer.status, accept);
            Dispatch(GuildInfoUpdated);
            if (!answer.IsSuccess())
                CatchUpWithGuild();
        });
    }

    private static void Validate(IGuildInfo guild)
    {
        GuildValidation.NameValidator.ValidateWithException(guild.Name, "guilInfo.Name");
        GuildValidation.DescriptionValidator.ValidateWithException(guild.Description, "guilInfo.Description");
    }

    /// <summary>Shows a message to the player if the request failed.</summary>
    private static bool Succeeded(SimpleStatus status, string failureKey)
    {
        if (!status.IsSuccess())
            Toaster.ToastLocalized(failureKey);
        return status.IsSuccess();
    }
}
