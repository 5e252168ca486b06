/*
 * Keeps one sprite name for each of four states, all empty until set. Only the normal name is
 * pushed to the component's sprite on assignment.
 */
namespace Gloamcraft.Client;

/// <summary>Shows another sprite in each state of its component.</summary>
[Shell]
public partial class SpriteNameStateAddon : Addon<NComponent>
{
    private string normalSpriteName = "";

    [Shell]
    public string NormalSpriteName
    {
        get => normalSpriteName;
        set
        {
            // Stored before the sprite is looked up, so the name is kept even when the component
            // has none.
            normalSpriteName = value;
            if (MyComponent.Sprite is { } sprite)
                sprite.SpriteName = value;
        }
    }

    [Shell] public string OverSpriteName { get; set; } = "";
    [Shell] public string DownSpriteName { get; set; } = "";
    [Shell] public string DisabledSpriteName { get; set; } = "";
}
