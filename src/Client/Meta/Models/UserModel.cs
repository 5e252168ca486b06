namespace Gloamcraft.Client;

/// <summary>The player: id, name, level, experience, ratings.</summary>
[Shell]
public partial class UserModel : BaseWizardModel<UserModel>
{
    [Shell] public int Level => 1;
}
