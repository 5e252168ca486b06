using System.Globalization;

namespace Gloamcraft.Framework;

/// <summary>
/// Finds the pictures by the name of one of them. It uses all sprites of the atlas whose names differ only in the number at the
/// end.
/// </summary>
public class SpriteNameTemplateAnimation(UISprite? sprite, string? template, bool createPingPongSprites)
    : SpriteNameAnimation(sprite, null)
{
    private string? spriteNameTemplate = template ?? sprite.OrNull()?.SpriteName;

    public string? SpriteNameTemplate
    {
        get => spriteNameTemplate;
        set
        {
            if (value == spriteNameTemplate)
                return;
            spriteNameTemplate = value;
            InvalidateSpriteNames();
        }
    }

    protected override List<string> InitializeSpriteNames()
    {
        var names = new List<string>();
        if (MySprite.OrNull()?.Atlas.OrNull() is not { } atlas || string.IsNullOrWhiteSpace(spriteNameTemplate))
            return names;
        var prefix = spriteNameTemplate.TrimEnd("0123456789".ToCharArray());
        var digits = spriteNameTemplate.Length - prefix.Length;
        if (!int.TryParse(
            spriteNameTemplate.AsSpan(prefix.Length), NumberStyles.None, CultureInfo.InvariantCulture, out var own))
        {
            // The name has no number, so there is only one picture.
            return [spriteNameTemplate];
        }

        var known = atlas.AllAtlasSpriteNames;
        for (var i = 0; ; i++)
        {
            var name = prefix + i.ToString("D" + digits, CultureInfo.InvariantCulture);
            if (known.Contains(name))
                names.Add(name);
            else if (i >= own || names.Count > 0)
                break;
        }
        if (names.Count == 0)
        {
            names.Add(spriteNameTemplate);
        }
        else if (createPingPongSprites)
        {
            for (var i = names.Count - 2; i > 0; i--)
                names.Add(names[i]);
        }
        return names;
    }
}
