namespace Gloamcraft.Client;

/// <summary>Helper methods for the parts of a card.</summary>
internal static class CardPartExtensions
{
    /// <summary>Shows the picture without colour and slightly transparent, for a card that is not available.</summary>
    public static void GreyOutPicture(this NComponent picture, bool grey)
    {
        picture.Texture!.GrayOutFactor = grey ? 1f : 0f;
        picture.Alpha = grey ? 0.7f : 1f;
    }

    /// <summary>Returns the name in the form used for sprites, pictures and texts.</summary>
    public static string LowerName<T>(this T member)
        where T : struct, Enum =>
        member.ToString().ToLowerInvariant();
}
