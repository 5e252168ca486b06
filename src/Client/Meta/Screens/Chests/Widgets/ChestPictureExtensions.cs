namespace Gloamcraft.Client;

internal static class ChestPictureExtensions
{
    /// <summary>A chest that has yet to come is grey and faint.</summary>
    public static void LightChestPicture(this NComponent picture, bool lit) =>
        (picture.Alpha, picture.Texture!.GrayOutFactor) = lit ? (1, 0) : (0.65f, 1);
}
