namespace Gloamcraft.Client;

/// <summary>The player's friends.</summary>
[Shell]
public partial class FriendsModel : BaseWizardModel<FriendsModel>
{
    [Shell] public UserInfo? GetFriend(long userId) => null;
}
