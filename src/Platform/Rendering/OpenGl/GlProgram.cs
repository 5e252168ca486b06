using System.Text;
using Silk.NET.OpenGL;

namespace Gloamcraft.Platform;

/// <summary>A compiled pass of a shader variant, with the locations of its inputs.</summary>
internal sealed class GlProgram : IDisposable
{
    internal readonly record struct Uniform(int Location, int Property, UniformType Type, int Length, int Unit, bool IsFrame);

    private const string FrameSuffix = "_Frame";

    /// <summary>In the order of the mesh's channels.</summary>
    private static readonly string[] Attributes =
        ["aPosition", "aColor", "aTexCoord0", "aTexCoord1", "aTexCoord2", "aNormal", "aTangent"];

    private readonly GL gl;

    private GlProgram(GL gl, uint handle)
    {
        this.gl = gl;
        Handle = handle;
        ObjectToWorld = gl.GetUniformLocation(handle, "_ObjectToWorld");
        ViewProjection = gl.GetUniformLocation(handle, "_ViewProjection");
        WorldToCamera = gl.GetUniformLocation(handle, "_WorldToCamera");
        CameraPosition = gl.GetUniformLocation(handle, "_CameraPosition");
        Uniforms = FindUniforms();
    }

    public uint Handle { get; }
    public int ObjectToWorld { get; }
    public int ViewProjection { get; }
    public int WorldToCamera { get; }
    public int CameraPosition { get; }

    /// <summary>The inputs that materials set.</summary>
    public Uniform[] Uniforms { get; }

    /// <summary>Returns null and the compiler's message when the source is invalid.</summary>
    public static GlProgram? Compile(GL gl, ShaderSource source, ShaderPass pass, ulong variant, out string error)
    {
        var head = Head(source, variant);
        var vertex = CompileStage(gl, ShaderType.VertexShader, head + "#define VERTEX 1\n" + pass.Vertex, out error);
        if (vertex == 0)
            return null;
        var fragment = CompileStage(gl, ShaderType.FragmentShader, head + "#define FRAGMENT 1\n" + pass.Fragment, out error);
        if (fragment == 0)
        {
            gl.DeleteShader(vertex);
            return null;
        }
        var program = gl.CreateProgram();
        gl.AttachShader(program, vertex);
        gl.AttachShader(program, fragment);
        for (var i = 0; i < Attributes.Length; i++)
            gl.BindAttribLocation(program, (uint)i, Attributes[i]);
        gl.LinkProgram(program);
        gl.DeleteShader(vertex);
        gl.DeleteShader(fragment);
        if (gl.GetProgram(program, ProgramPropertyARB.LinkStatus) != 0)
            return new GlProgram(gl, program);
        error = gl.GetProgramInfoLog(program);
        gl.DeleteProgram(program);
        return null;
    }

    public void Dispose() => gl.DeleteProgram(Handle);

    private static string Head(ShaderSource source, ulong variant)
    {
        var head = new StringBuilder("#version 330 core\n");
        foreach (var group in source.KeywordGroups)
        {
            for (var i = 0; i < group.Names.Length; i++)
            {
                if ((variant >> (group.FirstBit + i) & 1) != 0)
                    head.Append("#define ").Append(group.Names[i]).Append(" 1\n");
            }
        }
        return head.ToString();
    }

    private static uint CompileStage(GL gl, ShaderType type, string text, out string error)
    {
        var stage = gl.CreateShader(type);
        gl.ShaderSource(stage, text);
        gl.CompileShader(stage);
        error = "";
        if (gl.GetShader(stage, ShaderParameterName.CompileStatus) != 0)
            return stage;
        error = gl.GetShaderInfoLog(stage);
        gl.DeleteShader(stage);
        return 0;
    }

    private Uniform[] FindUniforms()
    {
        var found = new List<Uniform>();
        var units = 0;
        var count = gl.GetProgram(Handle, ProgramPropertyARB.ActiveUniforms);
        for (uint i = 0; i < count; i++)
        {
            var name = gl.GetActiveUniform(Handle, i, out var length, out var type).Replace("[0]", "");
            var location = gl.GetUniformLocation(Handle, name);
            if (location < 0 || location == ObjectToWorld || location == ViewProjection || location == WorldToCamera
                || location == CameraPosition)
            {
                continue;
            }

            var isFrame = name.EndsWith(FrameSuffix);
            var unit = type == UniformType.Sampler2D ? units++ : -1;
            var property = ShaderProperty.Id(isFrame ? name[..^FrameSuffix.Length] : name);
            found.Add(new Uniform(location, property, type, length, unit, isFrame));
        }
        return [.. found];
    }
}
