namespace Gloamcraft.Client;

internal static class ChestPictureExtensions
{
    /// <summary>A chest that is not available yet is shown grey and transparent.</summary>
    public static void LightChestPicture(this NComponent picture, bool lit) =>
        (picture.Alpha, picture.Texture!.GrayOutFactor) = lit ? (1, 0) : (0.65f, 1);
}
