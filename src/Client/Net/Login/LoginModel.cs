namespace Gloamcraft.Client;

/// <summary>Who is logged in.</summary>
public partial class LoginModel : BaseModel<LoginModel>
{
    /// <summary>The player's number in the game; 0 when nobody is logged in.</summary>
    public long UserId { get; set; }

    public bool IsLoggedIn => UserId != 0;

    /// <summary>Proves to the battle server that a login or a datagram is this player's.</summary>
    public long Secret { get; set; }
}
