namespace Gloamcraft.Client;

/// <summary>What several parts of a card do alike.</summary>
internal static class CardPartExtensions
{
    /// <summary>A picture without colour, and a little faded: a card that can't be had.</summary>
    public static void GreyOutPicture(this NComponent picture, bool grey)
    {
        picture.Texture!.GrayOutFactor = grey ? 1f : 0f;
        picture.Alpha = grey ? 0.7f : 1f;
    }

    /// <summary>As it stands in the names of sprites, pictures and texts.</summary>
    public static string LowerName<T>(this T member)
        where T : struct, Enum =>
        member.ToString().ToLowerInvariant();
}
