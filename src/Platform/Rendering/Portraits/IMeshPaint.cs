namespace Gloamcraft.Platform;

/// <summary>On the root of a thing whose shader recolours its meshes: a portrait runs no shader, and asks here.</summary>
public interface IMeshPaint
{
    Color32 Paint(Color32 ink);
}
