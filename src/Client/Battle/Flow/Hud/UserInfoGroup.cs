namespace Gloamcraft.Client;

/// <summary>Shows a player.</summary>
[Shell]
public class UserInfoGroup : NRenderer
{
    [Authored] private NLabel? tropyCountLabel;

    public NLabel? RatingLabel => tropyCountLabel;
}
