/*
 * Keeps the picture's address and makes a UITexture the group's widget when its content is
 * created.
 */
namespace Gloamcraft.Client;

/// <summary>Shows a picture from the network.</summary>
public class NExternalImage : NGroup
{
    [Authored] private string? imageUrl;

    [Shell] public string? ImageUrl { get => imageUrl; set => imageUrl = value; }

    protected override void CreateContent()
    {
        base.CreateContent();
        SetWidget<UITexture>();
    }
}
