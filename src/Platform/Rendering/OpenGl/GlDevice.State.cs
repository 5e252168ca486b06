using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Gloamcraft.Platform;

internal sealed partial class GlDevice
{
    private static readonly BlendingFactor[] BlendFactors =
    [
        BlendingFactor.Zero, BlendingFactor.One,
        BlendingFactor.SrcColor, BlendingFactor.OneMinusSrcColor, BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha,
        BlendingFactor.DstColor, BlendingFactor.OneMinusDstColor, BlendingFactor.DstAlpha, BlendingFactor.OneMinusDstAlpha,
    ];

    private void Apply(in PassState state, bool mirrored)
    {
        Switch(EnableCap.Blend, state.Blend);
        if (state.Blend)
            gl.BlendFunc(BlendFactors[(int)state.Source], BlendFactors[(int)state.Target]);
        Switch(EnableCap.DepthTest, state.DepthTest);
        gl.DepthMask(state.DepthWrite);
        gl.ColorMask(state.ColorWrite, state.ColorWrite, state.ColorWrite, state.ColorWrite);
        Switch(EnableCap.CullFace, state.Cull != CullMode.Off);
        if (state.Cull != CullMode.Off)
            gl.CullFace(state.Cull == CullMode.Back != mirrored ? TriangleFace.Back : TriangleFace.Front);
    }

    private void Switch(EnableCap cap, bool on)
    {
        if (on)
            gl.Enable(cap);
        else
            gl.Disable(cap);
    }

    private void SendMatrix(int location, in Matrix4x4 matrix)
    {
        if (location >= 0)
            gl.UniformMatrix4(location, false, Matrix4x4.Elements(matrix));
    }

    /// <summary>
    /// Sets the uniforms. Values are searched in the material, then in the global values and then in the shader's defaults.
    /// </summary>
    private void SendUniforms(GlProgram program, in DrawCommand command)
    {
        var own = command.Material.Properties;
        var defaults = command.Shader.Defaults;
        var block = command.Renderer?.Properties?.Table;
        foreach (var uniform in program.Uniforms)
        {
            PropertyTable.Entry entry = default;
            var found = block?.TryGet(uniform.Property, out entry) == true
                || own.TryGet(uniform.Property, out entry)
                || Shader.Globals.TryGet(uniform.Property, out entry)
                || defaults.TryGet(uniform.Property, out entry);
            if (uniform.IsFrame)
            {
                SendVector(
                    uniform.Location, found && entry.Kind == PropertyKind.Texture ? entry.Frame : PropertyTable.WholeFrame);
            }
            else if (uniform.Unit >= 0)
            {
                SendTexture(uniform, entry.Reference as Texture);
            }
            else
            {
                SendValue(uniform, entry);
            }
        }
    }

    private void SendTexture(in GlProgram.Uniform uniform, Texture? texture)
    {
        texture = texture.Alive() ? texture : BuiltIn.White;
        gl.ActiveTexture(TextureUnit.Texture0 + uniform.Unit);
        TextureOf(texture).Bind(texture);
        gl.Uniform1(uniform.Location, uniform.Unit);
    }

    private void SendValue(in GlProgram.Uniform uniform, in PropertyTable.Entry entry)
    {
        var length = Math.Min(entry.Length, uniform.Length);
        if (entry.Reference is float[] numbers && uniform.Type == UniformType.Float)
            gl.Uniform1(uniform.Location, numbers.AsSpan(0, length));
        else if (entry.Reference is Vector4[] vectors && uniform.Type == UniformType.FloatVec4)
            gl.Uniform4(uniform.Location, MemoryMarshal.Cast<Vector4, float>(vectors.AsSpan(0, length)));
        else if (entry.Reference is Matrix4x4[] matrices && uniform.Type == UniformType.FloatMat4)
            gl.UniformMatrix4(uniform.Location, false, MemoryMarshal.Cast<Matrix4x4, float>(matrices.AsSpan(0, length)));
        else
            SendValue(uniform, entry.Value);
    }

    private void SendValue(in GlProgram.Uniform uniform, Vector4 value)
    {
        switch (uniform.Type)
        {
            case UniformType.Float:
                gl.Uniform1(uniform.Location, value.x);
                break;
            case UniformType.Int or UniformType.Bool:
                gl.Uniform1(uniform.Location, (int)value.x);
                break;
            case UniformType.FloatVec2:
                gl.Uniform2(uniform.Location, value.x, value.y);
                break;
            case UniformType.FloatVec3:
                gl.Uniform3(uniform.Location, value.x, value.y, value.z);
                break;
            case UniformType.FloatVec4:
                SendVector(uniform.Location, value);
                break;
            case UniformType.FloatMat4:
                SendMatrix(uniform.Location, Matrix4x4.Identity);
                break;
        }
    }

    private void SendVector(int location, Vector4 value) => gl.Uniform4(location, value.x, value.y, value.z, value.w);
}
