using System.Runtime.InteropServices;

namespace Gloamcraft.Platform;

/// <summary>Assigns an id to each name of a shader property. The same name always has the same id.</summary>
public static class ShaderProperty
{
    private static readonly Dictionary<string, int> Ids = [];

    public static readonly int MainTexture = Id("_MainTex");
    public static readonly int Color = Id("_Color");
    public static readonly int Alpha = Id("_Alpha");

    public static int Id(string name)
    {
        ref var id = ref CollectionsMarshal.GetValueRefOrAddDefault(Ids, name, out var known);
        if (!known)
            id = Ids.Count - 1;
        return id;
    }
}
