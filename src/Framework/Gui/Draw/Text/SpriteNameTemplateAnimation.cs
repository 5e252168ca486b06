using System.Globalization;

namespace Gloamcraft.Framework;

/// <summary>Finds its pictures by one of their names: all in the atlas that differ in the number at the end.</summary>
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
            // Nothing to count: one picture that stands still.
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
