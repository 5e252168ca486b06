/*
 * Brings the atlas texture into memory or removes it, depending on textureSource, and stores the
 * sprite data as JSON. TextureMemoryLock calls LoadToMemory for the first user of an atlas and
 * UnloadFromMemory when none is left. A Serialized texture is only unloaded, while one from a file
 * is destroyed and the atlas becomes an empty reference.
 */
using System.Text.Json;

namespace Gloamcraft.Framework;

/// <summary>Loads and unloads the texture, and converts the atlas to and from JSON.</summary>
public partial class UIAtlas
{
    public void LoadToMemory()
    {
        if (textureSource != AtlasTextureSource.Serialized || !material.Alive())
            return;
        var texture = material.MainTexture;
        material.MainTexture = null;
        material.MainTexture = texture;
    }

    public void UnloadFromMemory()
    {
        // Uses the field directly, since the replacement getter throws for an empty reference
        // while playing.
        if (type == AtlasType.Reference)
        {
            mReplacement.OrNull()?.UnloadFromMemory();
            return;
        }

        var texture = material.OrNull()?.MainTexture;
        if (textureSource == AtlasTextureSource.BytesFile)
        {
            Destroy(texture);
            ConvertToEmptyReferenceAtlas();
        }
        else if (textureSource == AtlasTextureSource.Serialized)
        {
            texture?.Unload();
        }
    }

    public void ConvertToEmptyReferenceAtlas()
    {
        if (material.Alive())
            material.MainTexture = null;
        // From here on, reading replacement while playing throws until a new one is set.
        type = AtlasType.Reference;
        material = null;
        mReplacement = null;
    }

    /// <summary>Sets the texture after it was loaded.</summary>
    public void TextureAcquired(Texture? texture)
    {
        if (!texture.Alive())
            throw new InvalidOperationException("Texture loaded is null");
        // The atlas must have a material by now. ConvertToEmptyReferenceAtlas removes it.
        material!.MainTexture = texture;
    }

    public void WriteToJson(Utf8JsonWriter writer)
    {
        writer.WriteStartObject();
        if (AtlasResolutionHeight != 0)
            writer.WriteNumber("AtlasResolutionHeight", AtlasResolutionHeight);
        writer.WriteStartArray("mSprites");
        foreach (var sprite in mSprites)
            sprite.WriteToJson(writer);
        writer.WriteEndArray();
        writer.WriteEndObject();
    }

    /// <summary>Changes nothing when the data is invalid.</summary>
    public void ReadFromJson(JsonElement data)
    {
        var height = data.GetProperty("AtlasResolutionHeight").GetInt32();
        // Everything is parsed into locals first, so an exception from a bad element leaves the
        // present sprites and height untouched.
        var read = new List<UISpriteData>();
        foreach (var element in data.GetProperty("mSprites").EnumerateArray())
        {
            var sprite = new UISpriteData();
            sprite.ReadFromJson(element);
            read.Add(sprite);
        }

        ClearAllSpriteData();
        AtlasResolutionHeight = height;
        mSprites = read;
        spriteDictionary = null;
    }
}
