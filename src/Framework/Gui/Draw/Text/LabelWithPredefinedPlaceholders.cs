/*
 * Keeps one sprite and one entry in Placeholders for each occurrence of a predefined string in the
 * label's text. Setting Text first runs SetPlaceholders, which counts the occurrences and has
 * Prepare fill the slots from 0 upwards; only then does the base class get the text. The sprite
 * list and Placeholders share their indices, so each run ends with both at the same length.
 */
namespace Gloamcraft.Framework;

/// <summary>A label that replaces certain strings in its text by small pictures.</summary>
public abstract class LabelWithPredefinedPlaceholders : UILabel
{
    private const string PlaceholderName = "placeholder{0}";

    /// <summary>The sprites, one for each entry of the label's placeholder list.</summary>
    private readonly List<NSprite> instantiatedPlaceholderSprites = [];

    public abstract UIAtlas? PlaceholdersAtlas { get; }
    public abstract List<PlaceholderSettings> AllPredefinedPlaceholders { get; }

    public override string? Text
    {
        get => base.Text;
        set
        {
            SetPlaceholders(value);
            base.Text = value;
        }
    }

    /// <summary>
    /// Prepares sprites for the text's placeholders. Existing sprites are reused, and surplus ones are removed.
    /// </summary>
    public void SetPlaceholders(string? text)
    {
        UsesPlaceholders = true;
        var count = 0;
        foreach (var settings in AllPredefinedPlaceholders)
        {
            // Slots follow the order of the settings, not that of the text: two hits of the first
            // entry and one of the second take slots 0 and 1, then 2.
            for (var left = text.CountStringOccurrences(settings.Placeholder); left > 0; left--)
                Prepare(count++, settings);
        }
        for (var i = count; i < instantiatedPlaceholderSprites.Count; i++)
        {
            var surplus = instantiatedPlaceholderSprites[i];
            if (!surplus.Alive())
                continue;
            surplus.Visible = false;
            VelkTools.Destroy(surplus.SceneObject);
        }
        // Prepare has filled all slots below count, so neither list is shorter and the lengths to
        // remove can't be negative.
        instantiatedPlaceholderSprites.RemoveRange(count, instantiatedPlaceholderSprites.Count - count);
        Placeholders!.RemoveRange(count, Placeholders.Count - count);
    }

    /// <summary>
    /// The index must not be beyond the end of either list, as only the next free slot is appended.
    /// SetPlaceholders ensures this by counting up from 0.
    /// </summary>
    private void Prepare(int index, PlaceholderSettings settings)
    {
        if (index == instantiatedPlaceholderSprites.Count)
            instantiatedPlaceholderSprites.Add(CreateSprite(index));
        else if (!instantiatedPlaceholderSprites[index].Alive())
            instantiatedPlaceholderSprites[index] = CreateSprite(index);
        if (index == Placeholders!.Count)
            Placeholders.Add(new UIFontPlaceholderProperties());

        var component = instantiatedPlaceholderSprites[index];
        // A reused sprite can still be visible from the last text. UIFont sets ContentVisible
        // again when it places the gap.
        component.Visible = false;
        component.IncludeInLayout = false;
        var sprite = component.Sprite!;
        sprite.SetAtlas(PlaceholdersAtlas);
        sprite.AspectRatioConstraint = UIImageWidget.AspectRatioConstraints.AspectFit;
        sprite.depth = depth - 1;
        var addon = component.SceneObject.AddComponentIfDoesntExist<SpriteNameStateAddon>();
        addon.NormalSpriteName = addon.OverSpriteName = addon.DownSpriteName = settings.SpriteName;
        addon.DisabledSpriteName = settings.DisabledSpriteName;

        var placeholder = Placeholders[index];
        placeholder.Placeholder = settings.Placeholder;
        placeholder.Content = component;
        placeholder.DesiredRatio = settings.AspectRatio;
        placeholder.HeightMultiplier = settings.HeightMultiplier;
        placeholder.RelativeHorizontalPadding = settings.RelativeHorizontalPadding;
    }

    private NSprite CreateSprite(int index)
    {
        var holder = new SceneObject(PlaceholderName.SwapPlaceholders(index)) { Layer = SceneObject.Layer };
        // Both the holder and its component get the label's parent, so the picture is a sibling of
        // the label and not its child.
        holder.Transform.SetParent(MyComponent.Transform.Parent, false);
        var component = holder.AddComponent<NSprite>();
        component.ForceParentChange(MyComponent.Parent);
        return component;
    }
}
