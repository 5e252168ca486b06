/*
 * Converts a sprite to and from a JSON object, as UIAtlas does for each entry of its list. Writing
 * leaves out zeros, and reading takes a missing number as zero, so the numbers survive both steps.
 * Both sides build the keys of the margins from a group and a side, so a key changed in one method
 * must change in the other.
 */
using System.Text.Json;

namespace Gloamcraft.Framework;

public partial class UISpriteData
{
    /// <summary>Writes the sprite without values that are zero.</summary>
    public void WriteToJson(Utf8JsonWriter writer)
    {
        writer.WriteStartObject();
        if (!string.IsNullOrEmpty(name))
            writer.WriteString("name", name);
        Write("x", x);
        Write("y", y);
        Write("width", width);
        Write("height", height);
        WriteSides("trimmed", trimmedTop, trimmedRight, trimmedBottom, trimmedLeft);
        WriteSides("border", borderTop, borderRight, borderBottom, borderLeft);
        WriteSides("expandTo", expandToTop, expandToRight, expandToBottom, expandToLeft);
        writer.WriteEndObject();

        // The border values 0, 4, 0, 4 write only borderRight and borderLeft.
        void WriteSides(string group, int top, int right, int bottom, int left)
        {
            Write(group + "Top", top);
            Write(group + "Right", right);
            Write(group + "Bottom", bottom);
            Write(group + "Left", left);
        }

        void Write(string key, int value)
        {
            if (value != 0)
                writer.WriteNumber(key, value);
        }
    }

    public void ReadFromJson(JsonElement data)
    {
        name = data.GetProperty("name").GetString()!;
        SetRect(Read("x"), Read("y"), Read("width"), Read("height"));
        (trimmedTop, trimmedRight, trimmedBottom, trimmedLeft) = ReadSides("trimmed");
        (borderTop, borderRight, borderBottom, borderLeft) = ReadSides("border");
        (expandToTop, expandToRight, expandToBottom, expandToLeft) = ReadSides("expandTo");

        (int, int, int, int) ReadSides(string group) =>
            (Read(group + "Top"), Read(group + "Right"), Read(group + "Bottom"), Read(group + "Left"));

        // A value that is present must be a whole number within the range of int. Otherwise
        // GetInt32 throws, and UIAtlas.ReadFromJson stops before it changes the atlas.
        int Read(string key) => data.TryGetProperty(key, out var value) ? value.GetInt32() : 0;
    }
}
