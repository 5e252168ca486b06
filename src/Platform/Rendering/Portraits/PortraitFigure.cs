using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>
/// One figure of a portrait, in the pose of a clip, upright and at the size of its meshes. Its head stands at "pos": the picture
/// is <see cref="Span"/> high around the origin, and z leads into it. What hangs on no bone, such as a ring on the ground, is
/// left out. A thing without any bones is shown whole, with its origin at "pos". "mesh" is worn instead of the template's, such
/// as one with another face.
/// </summary>
internal sealed class PortraitFigure(SceneObject template, ContentElement element)
{
    public const float Span = 1.6f;

    private const string Focus = "Head";

    private readonly Mesh? worn = element.Get<Mesh>("mesh");
    private readonly Clip? clip = element.Get<Clip>("clip");
    private readonly float time = element.Get("time", 0f);

    private readonly Matrix4x4 placement = Matrix4x4.Placement(element.Get("pos", Vector3.Zero),
        Quaternion.FromAngles(element.Get("rot", Vector3.Zero)) * Quaternion.FromAngles(0, 180, 0),
        element.Get("scale", Vector3.One));

    public static MeshBuilder Gather(List<PortraitFigure> figures, bool closeUp)
    {
        var builder = new MeshBuilder();
        foreach (var figure in figures)
            figure.AddTo(builder, closeUp);
        return builder;
    }

    private static void Add(MeshBuilder builder, SkinnedRenderer renderer)
    {
        if (renderer.DrawnMesh is not { } posed)
            return;
        var start = builder.End;
        var traits = posed.TexCoords(MeshFinish.TraitsChannel);
        for (var i = 0; i < posed.VertexCount; i++)
        {
            builder.Add(posed.Positions[i], posed.Normals[i], default);
            builder.Colors.Add(posed.Colors[i]);
            builder.Traits[^1] = traits.IsEmpty ? default : traits[i];
        }

        var onBones = renderer.SharedMesh!.Bones.SelectMany(run => Enumerable.Range(run.First, run.Count)).ToHashSet();
        builder.Triangles.AddRange(posed.Triangles.ToArray().Where(onBones.Contains).Select(corner => start.Vertex + corner));
        builder.Move(start, renderer.Transform.LocalToWorld);
        EngineObject.DestroyNow(posed);
    }

    private static void Add(MeshBuilder builder, MeshRenderer renderer, IMeshPaint? paint)
    {
        if (renderer.SharedMesh is not { } mesh)
            return;
        var start = builder.End;
        var traits = mesh.TexCoords(MeshFinish.TraitsChannel);
        for (var i = 0; i < mesh.VertexCount; i++)
        {
            builder.Add(mesh.Positions[i], mesh.Normals[i], default);
            builder.Colors.Add(paint?.Paint(mesh.Colors[i]) ?? mesh.Colors[i]);
            builder.Traits[^1] = traits.IsEmpty ? default : traits[i];
        }
        builder.Triangles.AddRange(mesh.Triangles.ToArray().Select(corner => start.Vertex + corner));
        builder.Move(start, renderer.Transform.LocalToWorld);
    }

    private void AddTo(MeshBuilder builder, bool closeUp)
    {
        // The copy never wakes, so no program has to run.
        var copy = Cloner.CopyTemplate(template);
        if (clip != null)
        {
            var pose = new Pose(copy);
            pose.Add(clip, time, 1);
            pose.Apply();
        }

        var start = builder.End;
        foreach (var renderer in copy.GetComponentsInChildren<SkinnedRenderer>(true))
        {
            renderer.SharedMesh = worn ?? renderer.SharedMesh;
            renderer.CloseUp = closeUp;
            if (renderer.Rig is { } rig)
                (rig.LocalRotation, rig.LocalScale) = (Quaternion.Identity, Vector3.One);
            Add(builder, renderer);
        }

        if (builder.End.Vertex == start.Vertex)
        {
            foreach (var renderer in copy.GetComponentsInChildren<MeshRenderer>(true))
                Add(builder, renderer, copy.GetComponent<IMeshPaint>());
        }
        builder.Move(start, placement * Matrix4x4.Translation(-(copy.Transform.Descendant(Focus) ?? copy.Transform).Position));
        EngineObject.DestroyNow(copy);
    }
}
