namespace Gloamcraft.Client;

/// <summary>A player's avatar with its frame, and optionally the name, the level and the guild emblem.</summary>
public class AvatarGroup : UserInfoRenderer
{
    [Authored] public NComponent? GuildEmblemTexture;

    [Authored(Required = true)] private NComponent frame;
    [Authored(Required = true)] private NComponent texture;
    [Authored] private NLabel? nameLabel;
    [Authored] private NLabel? levelLabel;

    public NGroup? LevelGroup => levelLabel?.Parent;

    /// <summary>Shows this picture instead of the selected avatar until another player is set.</summary>
    public void ShowFace(Texture? face) => texture.Texture!.mainTexture = face;

    public void GrayOut() => AddAnimation01(grey => texture.Texture!.GrayOutFactor = grey, EasingFunctions.EaseOutSine, 0.4f);

    protected override void DataChanged()
    {
        base.DataChanged();
        VisibleAndEnabled = User != null;
        if (User == null)
            return;
        frame.Texture?.TextureData =
            IsVip ? AvatarUtils.VIPFrame : IsVipExpired ? AvatarUtils.VIPExpiredFrame : AvatarUtils.RegularFrame;
        texture.Texture!.mainTexture = AvatarTexture;
        nameLabel?.Label!.Text = UserName;
        levelLabel?.Label!.Text = Level.ToStringLookup();
        if (GuildEmblemTexture?.Texture is not { } emblem)
            return;
        emblem.mainTexture = User.GuildEmblem?.Texture;
        emblem.MarkAsChanged(true);
    }
}
