using System.Globalization;

namespace Gloamcraft.Models;

/// <summary>A guest account, which is identified by the device.</summary>
public class GuestManager : AbstractSocialNetworkManager
{
    private const string ValidationPrefix = "GLOAM";
    private const int SecondPartLength = 20;

    public override ISocialNetworkUser LoggedInUser
    {
        get
        {
            if (loggedInUser == null)
            {
                loggedInUser = new GuestUser
                {
                    Id = GetGuestId(),
                    ValidationData = GetGuestValidationData(),
                    FirstName = "Undefined",
                    LastName = "",
                    Name = "Undefined",
                    Gender = Gender.Male,
                };
                cachedUsers.TryAdd(loggedInUser.Id!, loggedInUser);
            }
            return loggedInUser;
        }
    }

    public static string GetGuestId() => AppSettings.Instance.UseDummyDeviceId
        ? AppSettings.Instance.DummyDeviceId.ToString(CultureInfo.InvariantCulture)
        : AndroidIdsProvider.AndroidLoginId;

    public static string GetGuestValidationData()
    {
        var id = GetGuestId();
        return ValidationPrefix + id[..Math.Min(id.Length, SecondPartLength)];
    }
}

public class GuestUser : SocialNetworkUser
{
    public void UpdateIdAndTPID(string id, string validationData)
    {
        Id = id;
        ValidationData = validationData;
        PictureUri = null;
    }
}
