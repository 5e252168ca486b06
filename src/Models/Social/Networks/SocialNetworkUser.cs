using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Gloamcraft.Models;

public class SocialNetworkUser : ISocialNetworkUser
{
    public AbstractSocialNetworkManager.Fields FieldsLoaded { get; set; }
    public string? Id { get; set; }
    public string? ValidationData { get; set; }
    public string? Username { get; set; }
    public virtual string? FirstName { get; set; }
    public virtual string? LastName { get; set; }
    public virtual string? Name { get; set; }
    public Gender Gender { get; set; }
    public string? Email { get; set; }
    public int BirthdayMonth { get; set; }
    public int BirthdayDay { get; set; }
    public int BirthdayYear { get; set; }
    public string? PictureUri { get; set; }
    public string? Locale { get; set; }
    [AllowNull] public List<ISocialNetworkUser> Friends { get => field ??= []; set; }
    [AllowNull] public List<string> UserIdsThatSentRequests { get => field ??= []; set; }
    [AllowNull] public List<Dictionary<string, string>> CustomAppRequestParams { get => field ??= []; set; }

    public string? Birthday
    {
        set
        {
            if (value == null)
                return;
            try
            {
                if (value.Length >= 2)
                    BirthdayMonth = Number(value, 0, 2);
                if (value.Length >= 5)
                    BirthdayDay = Number(value, 3, 2);
                if (value.Length >= 6)
                    BirthdayYear = Number(value, 6, 4);
            }
            catch (Exception error) when (error is FormatException or ArgumentOutOfRangeException)
            {
                EngineLog.Error($"Not a birthday: {error.Message}");
            }
        }
    }

    private static int Number(string text, int start, int length) =>
        int.Parse(text.AsSpan(start, length), NumberStyles.None, CultureInfo.InvariantCulture);
}

/// <summary>Represents a user whose profile could not be loaded.</summary>
[InjectInstantiator(InjectionOrder.Util)]
public class UnavailableUser : SocialNetworkUser
{
    public UnavailableUser(string id, int pictureSize)
    {
        Id = id;
        PictureUri = "";
    }

    public override string? Name
    {
        get => "Unknown user";
        set { }
    }
}
