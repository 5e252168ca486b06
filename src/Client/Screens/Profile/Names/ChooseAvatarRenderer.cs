namespace Gloamcraft.Client;

/// <summary>An avatar that can be selected. Its data is the avatar's id.</summary>
public sealed class ChooseAvatarRenderer : NRenderer
{
    [Authored(Required = true)] private NComponent avatarName;
    [Authored(Required = true)] private UITexture avatarTexture;
    [Authored(Required = true)] private NComponent selectedFrame;
    [Authored(Required = true)] private NComponent newFlag;

    public override void Select()
    {
        base.Select();
        selectedFrame.Visible = true;
        avatarName.Label!.Color = Game.GeneralSettings!.SelectedAvatarNameColor;
    }

    public override void Deselect()
    {
        base.Deselect();
        selectedFrame.Visible = false;
        avatarName.Label!.Color = Color.White;
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data is not int id)
            return;
        avatarName.Label!.Text = NLocalization.Get("avatar_title_" + id.ToStringLookup());
        avatarTexture.mainTexture = AvatarUtils.GetTexture(id);
        newFlag.VisibleAndEnabled = AvatarUtils.ShouldShowNew(id);
    }
}
