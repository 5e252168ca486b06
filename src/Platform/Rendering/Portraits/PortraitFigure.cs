using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>
/// A figure of a portrait in the pose of an animation clip. It stands upright, in the size of its meshes, with its head at "pos".
/// The picture shows <see cref="Span"/> units in height around the origin, and z points into it. Meshes that aren't attached to a
/// bone, such as a ring on the ground, are omitted. An object without bones is shown completely, with its origin at "pos". "mesh"
/// replaces the mesh of the template, for example by one with another face.
/// </summary>
internal sealed class PortraitFigure(SceneObject template, ContentElement element)
{
    public const float Span = 1.6f;

    private const string Focus = "Head";

    private readonly Mesh? replacementMesh = element.Get<Mesh>("mesh");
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
        // The copy is never activated, so none of its code runs.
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
            renderer.SharedMesh = replacementMesh ?? renderer.SharedMesh;
            renderer.CloseUp = closeUp;
            if (renderer.Rig is { } rig)
            {
                rig.LocalRotation = Quaternion.Identity;
                rig.LocalScale = Vector3.One;
            }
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
