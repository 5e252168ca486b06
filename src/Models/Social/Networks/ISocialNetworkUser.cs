namespace Gloamcraft.Models;

public enum Gender
{
    Female = 0,
    Male = 1,
    Unknown = 2,
}

/// <summary>A user on an external network.</summary>
public interface ISocialNetworkUser
{
    AbstractSocialNetworkManager.Fields FieldsLoaded { get; set; }
    string? Id { get; set; }

    /// <summary>Proves to the servers that the id belongs to this user. It must never be logged.</summary>
    string? ValidationData { get; set; }
    string? Username { get; set; }
    string? FirstName { get; set; }
    string? LastName { get; set; }
    string? Name { get; set; }
    Gender Gender { get; set; }
    string? Email { get; set; }
    int BirthdayMonth { get; set; }
    int BirthdayDay { get; set; }
    int BirthdayYear { get; set; }

    /// <summary>In the form MM/DD/YYYY, or only the beginning of it.</summary>
    string? Birthday { set; }
    string? PictureUri { get; set; }
    string? Locale { get; set; }
    List<ISocialNetworkUser> Friends { get; set; }
    List<string> UserIdsThatSentRequests { get; set; }
    List<Dictionary<string, string>> CustomAppRequestParams { get; set; }
}
