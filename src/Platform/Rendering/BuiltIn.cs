namespace Gloamcraft.Platform;

/// <summary>Shaders, meshes and textures that the engine needs. They don't depend on the content folder.</summary>
internal static class BuiltIn
{
    private const string Copy = """
        shader "Engine/Copy"
        queue 3000
        texture _MainTex white
        depth off
        cull off
        @vertex
        in vec3 aPosition;
        in vec2 aTexCoord0;
        out vec2 vTexCoord;
        uniform mat4 _ObjectToWorld;
        void main()
        {
            vTexCoord = aTexCoord0;
            gl_Position = _ObjectToWorld * vec4(aPosition, 1.0);
        }
        @fragment
        in vec2 vTexCoord;
        out vec4 fColor;
        uniform sampler2D _MainTex;
        void main() { fColor = texture(_MainTex, vTexCoord); }
        """;

    private const string Magenta = """
        shader "Engine/Magenta"
        cull off
        @vertex
        in vec3 aPosition;
        uniform mat4 _ObjectToWorld;
        uniform mat4 _ViewProjection;
        void main() { gl_Position = _ViewProjection * (_ObjectToWorld * vec4(aPosition, 1.0)); }
        @fragment
        out vec4 fColor;
        void main() { fColor = vec4(1.0, 0.0, 1.0, 1.0); }
        """;

    private static Material? copyMaterial;
    private static Mesh? fullQuad;
    private static Texture? white;

    public static Shader CopyShader { get; } = new(ShaderParser.Parse(Copy, "Copy"));

    /// <summary>Replaces shaders that can't be compiled.</summary>
    public static Shader MagentaShader { get; } = new(ShaderParser.Parse(Magenta, "Magenta"));

    public static Material CopyMaterial => copyMaterial.Alive() ? copyMaterial : copyMaterial = new Material(CopyShader);

    /// <summary>A quad that covers the whole target.</summary>
    public static Mesh FullQuad
    {
        get
        {
            if (fullQuad.Alive())
                return fullQuad;
            fullQuad = new Mesh { Name = "Full quad" };
            fullQuad.SetPositions([new(-1, -1), new(-1, 1), new(1, 1), new(1, -1)]);
            fullQuad.SetTexCoords(0, [new(0, 0), new(0, 1), new(1, 1), new(1, 0)]);
            fullQuad.SetTriangles([0, 1, 2, 2, 3, 0]);
            fullQuad.RecalculateBounds();
            return fullQuad;
        }
    }

    /// <summary>Used when a material has no texture.</summary>
    public static Texture White
    {
        get
        {
            if (white.Alive())
                return white;
            white = new Texture(1, 1, "White");
            white.SetPixels([Color32.White]);
            return white;
        }
    }
}
