using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Changes the avatar to one that the player's level has unlocked.</summary>
internal sealed class ChangeAvatar() : PlayerOperation<ChangeAvatarRequest, SimpleResponse>(Handlers.ChangeAvatar)
{
    protected override SimpleResponse? Answer(ChangeAvatarRequest request, Player player, Transaction transaction)
    {
        if (transaction.Mechanics.LevelSettings is { } levels
            && !levels.UnlockedAvatars(player.Info.level).Contains(request.avatarId)
            && !player.State.customAvatars.Contains(request.avatarId))
        {
            return null;
        }
        player.Info.avatarId = request.avatarId;
        return Success;
    }
}
