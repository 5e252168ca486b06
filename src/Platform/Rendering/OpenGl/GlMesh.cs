using Silk.NET.OpenGL;

namespace Gloamcraft.Platform;

/// <summary>The buffers of a mesh, one for each channel. A buffer is only updated when its channel has changed.</summary>
internal sealed class GlMesh : GlResource
{
    private const int ChannelCount = 7;

    private readonly uint vertexArray;
    private readonly uint[] buffers = new uint[ChannelCount + 1];
    private readonly int[] versions = new int[ChannelCount + 1];

    public GlMesh(GlDevice device) : base(device)
    {
        vertexArray = Gl.GenVertexArray();
        Gl.GenBuffers(buffers);
        versions.AsSpan().Fill(-1);
    }

    /// <summary>
    /// Updates and binds the mesh. Missing colours are replaced by white, and all other missing channels by zeros.
    /// </summary>
    public void Bind(Mesh mesh)
    {
        Gl.BindVertexArray(vertexArray);
        var usage = mesh.Dynamic ? BufferUsageARB.StreamDraw : BufferUsageARB.StaticDraw;
        Send(0, mesh.PositionChannel, 3, VertexAttribPointerType.Float, usage);
        Send(1, mesh.ColorChannel, 4, VertexAttribPointerType.UnsignedByte, usage);
        for (var i = 0; i < Mesh.TexCoordChannels; i++)
            Send(2 + i, mesh.TexCoordChannel(i), 2, VertexAttribPointerType.Float, usage);
        Send(5, mesh.NormalChannel, 3, VertexAttribPointerType.Float, usage);
        Send(6, mesh.TangentChannel, 4, VertexAttribPointerType.Float, usage);
        var triangles = mesh.TriangleChannel;
        if (versions[ChannelCount] != triangles.Version)
        {
            versions[ChannelCount] = triangles.Version;
            Gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, buffers[ChannelCount]);
            Gl.BufferData(BufferTargetARB.ElementArrayBuffer, triangles.Items, usage);
        }
        if (mesh.Colors.Length == 0)
            Gl.VertexAttrib4(1, 1f, 1f, 1f, 1f);
    }

    protected override void Free()
    {
        Gl.DeleteVertexArray(vertexArray);
        Gl.DeleteBuffers(buffers);
    }

    private unsafe void Send<T>(int index, MeshChannel<T> channel, int size, VertexAttribPointerType type, BufferUsageARB usage)
        where T : unmanaged
    {
        if (versions[index] == channel.Version)
            return;
        versions[index] = channel.Version;
        if (channel.Count == 0)
        {
            Gl.DisableVertexAttribArray((uint)index);
            return;
        }
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffers[index]);
        Gl.BufferData(BufferTargetARB.ArrayBuffer, channel.Items, usage);
        Gl.VertexAttribPointer((uint)index, size, type, type == VertexAttribPointerType.UnsignedByte, 0, null);
        Gl.EnableVertexAttribArray((uint)index);
    }
}
